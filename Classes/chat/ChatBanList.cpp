#include "chat/ChatBanList.h"

#include "core/Session.h"
#include "core/Store.h"
#include "engine/services/Log.h"
#include "engine/services/Settings.h"

namespace
{
constexpr size_t kSlots = 100;

std::string currentKeyStem()
{
    const int server = session().serverId, empire = store("info.user.e_id").integer();
    return session().testServer ? format("ban_test%2d_%d_", server, empire) : format("ban_%02d_%d_", server, empire);
}
} // namespace

void ChatBanList::addChatBan(int empireId)
{
    loadChatBanArray();
    if (mIds.size() == kSlots)
        mIds.erase(mIds.begin());
    mIds.push_back(empireId);
    writeChatBanArray();
}

void ChatBanList::removeChatBan(int empireId)
{
    loadChatBanArray();
    if (const auto found = std::ranges::find(mIds, empireId); found != mIds.end()) {
        mIds.erase(found);
        writeChatBanArray();
    }
}

bool ChatBanList::isChatBanID(int empireId)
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
        if (const int id = settings().number(keyOf(slot)); id > 0)
            mIds.push_back(id);
}

void ChatBanList::writeChatBanArray() const
{
    for (size_t slot = 0; slot < kSlots; ++slot)
        settings().setNumber(keyOf(slot), slot < mIds.size() ? mIds[slot] : 0);
    settings().flush();
}

std::string ChatBanList::keyOf(size_t slot) const
{
    return mKeyStem + format("%03zu", slot);
}
