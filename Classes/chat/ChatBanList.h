#pragma once

#include <string>
#include <vector>

/// The empires whose lines the player doesn't want to read, oldest first. Each empire on each server has a list of its
/// own in the stored settings.
class ChatBanList
{
public:
    /// A full list forgets its oldest.
    void addChatBan(int64_t empireId);
    void removeChatBan(int64_t empireId);
    bool isChatBanID(int64_t empireId);

private:
    /// Reads the list of the empire that plays now, unless it holds that one.
    void loadChatBanArray();
    void writeChatBanArray() const;
    std::string keyOf(size_t slot) const;

    std::string mKeyStem;
    std::vector<int64_t> mIds;
};
