/*
 * Caches the list of the empire in play and rereads it when the server or the empire changes. Each
 * public method loads before it works, and a change is written back to all the slots at once.
 */
#include "chat/ChatBanList.h"

#include "core/OwnEmpire.h"
#include "core/Session.h"
#include "engine/services/Log.h"
#include "engine/services/Settings.h"

namespace
{
constexpr size_t kSlots = 100;

std::string currentKeyStem()
{
    const std::string empire = std::to_string(ownEmpireId());
    // Empire 1234 on server 7 gets `ban_07_1234_`, and its sixth slot the key `ban_07_1234_005`.
    return format(session().testServer ? "ban_test%2d_" : "ban_%02d_", session().serverId) + empire + "_";
}
} // namespace

void ChatBanList::addChatBan(int64_t empireId)
{
    loadChatBanArray();
    if (mIds.size() == kSlots)
        mIds.erase(mIds.begin());
    mIds.push_back(empireId);
    writeChatBanArray();
}

void ChatBanList::removeChatBan(int64_t empireId)
{
    loadChatBanArray();
    if (const auto found = std::ranges::find(mIds, empireId); found != mIds.end()) {
        mIds.erase(found);
        writeChatBanArray();
    }
}

bool ChatBanList::isChatBanID(int64_t empireId)
{
    loadChatBanArray();
    return empireId > 0 && std::ranges::count(mIds, empireId) > 0;
}

void ChatBanList::loadChatBanArray()
{
    const std::string stem = currentKeyStem();
    if (stem == mKeyStem)
        return;
    mKeyStem = stem;
    mIds.clear();
    for (size_t slot = 0; slot < kSlots; ++slot)
        if (const int64_t id = std::strtoll(settings().text(keyOf(slot)).c_str(), nullptr, 10); id > 0)
            mIds.push_back(id);
}

void ChatBanList::writeChatBanArray() const
{
    // Slots behind the end are set to 0, which loading skips; otherwise, after a removal from ten
    // ids, the tenth slot would bring its old id back.
    for (size_t slot = 0; slot < kSlots; ++slot)
        settings().setText(keyOf(slot), std::to_string(slot < mIds.size() ? mIds[slot] : 0));
    settings().flush();
}

std::string ChatBanList::keyOf(size_t slot) const
{
    return mKeyStem + format("%03zu", slot);
}
