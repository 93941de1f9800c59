/*
 * Turns the server's friend entries into Acquaintance values and sends two requests about them.
 * Both public readers go through read(), which takes the key names as arguments and adds the
 * provider's nickname and picture to the server's fields.
 */
#include "friends/Acquaintance.h"

#include "bridge/VeskModuleManager.h"
#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "core/Requests.h"

namespace
{
constexpr int kNickname = 1, kPictureAddress = 2;

Acquaintance read(const JsonView& entry, const char* id, const char* name, const char* userId)
{
    Acquaintance who;
    who.id = entry.at(id).id();
    who.level = entry.at("level").integer();
    who.title = entry.at("title").integer();
    who.type = entry.at("type").integer();
    // empireName stays plain while shownName may grow: "Nova" with the nickname "Kim" is shown as
    // "Nova (Kim)".
    who.shownName = who.empireName = urlDecode(entry.at(name).text());
    who.userId = entry.at(userId).text();
    // Without a user id the provider isn't asked, so the picture stays empty.
    if (who.userId.empty())
        return who;
    const VeskModuleManager& provider = moduleManager();
    if (const std::string nickname = provider.getFriendInfoFacebookID(who.userId, kNickname, true); !nickname.empty())
        who.shownName += " (" + nickname + ")";
    if (!provider.isGuestState())
        who.picture = provider.getFriendInfoFacebookID(who.userId, kPictureAddress, true);
    return who;
}
} // namespace

Acquaintance Acquaintance::ofListEntry(const JsonView& entry)
{
    Acquaintance who = read(entry, "id", "name", "user_id");
    // Offers are read without a race, which leaves theirs at 0.
    who.race = entry.at("race").integer();
    return who;
}

Acquaintance Acquaintance::ofOfferEntry(const JsonView& entry)
{
    return read(entry, "e_id", "e_name", "u_id");
}

std::vector<Acquaintance> offersOfType(const JsonView& list, FriendType type)
{
    std::vector<Acquaintance> found;
    for (const JsonView entry : list)
        if (entry.at("type").number() == type)
            found.push_back(Acquaintance::ofOfferEntry(entry));
    return found;
}

void send_A16033(const Acquaintance& who, FriendshipMode mode, const Order& steps)
{
    requestFriendship(who.id, who.type, mode, steps);
}

void send_A16043(bool asReferrers, const ReplyHandler& next)
{
    // Optional parts are left out, not sent empty: empire 7 without platform friends, asking for
    // referrers, sends "eid=7&opt=1".
    std::string body = "eid=" + std::to_string(ownEmpireId());
    if (const std::string ids = moduleManager().encodedFriendIds(); !ids.empty())
        body += "&f_list=" + ids; // the code of digits and commas never holds a "+"
    if (asReferrers)
        body += "&opt=1";
    ask("A16043", "//_content/friend_list2.php", {}, next, {.body = body});
}
