// Friends among the rivals. They accept a request and return a gift after a short while.

#include "practice/world/Friends.h"

#include "engine/services/Http.h"
#include "practice/battle/Fights.h"
#include "practice/shared/FeatureHooks.h"
#include "practice/shared/Grants.h"
#include "practice/shared/HeroGrowth.h"
#include "practice/shared/Schedule.h"
#include "practice/shared/WebPages.h"
#include "practice/world/Request.h"

#include <sstream>
#include <utility>

namespace
{
enum Type { kPlatform = 1, kGame = 2 };
enum Mode { kAsk = 1, kAccept, kReject };
constexpr int kMostFriends[] = {0, 30, 20};
// A user id is a rival's id plus the offset, so 20010 stands for the rival 9010. The answer time
// serves both delays, the acceptance of a request and the gift in return.
constexpr int64_t kUserIdOffset = 11000, kAnswerTime = kMinute;
constexpr int kFriendsGift = 2, kGiftExperience = 40;
constexpr size_t kSuggestions = 12;

// The lists live under "friends" of the empire: "list", "offers", "asked", "former" and "thanks".
// One that is not there yet comes into being as null, which loops like an empty list and becomes
// an array with the first append.
Json::Value& part(Empire& empire, const char* name)
{
    return empire["friends"][name];
}

// Whole days of the empire's clock, so a new day begins at a multiple of kDay and not 24 hours
// after the last deed.
int64_t today(Empire& empire)
{
    return empire.now() / kDay;
}

Json::Value entryOf(int64_t id, int type)
{
    Json::Value entry;
    entry["id"] = whole(id);
    entry["type"] = type;
    return entry;
}

// Each type has its own limit, 30 for kPlatform and 20 for kGame, so a list full of one still
// takes the other. The type is an index into kMostFriends and must be 1 or 2.
bool hasRoomFor(Empire& empire, int type)
{
    return std::ranges::count(part(empire, "list"), type,
                              [](const Json::Value& entry) { return entry["type"].asInt(); }) < kMostFriends[type];
}

/// False when there is no room for another of that type.
bool befriend(Empire& empire, int64_t id, int type)
{
    Json::Value& list = part(empire, "list");
    if (!hasRoomFor(empire, type))
        return false;
    // An id that is listed already keeps its entry and its type, and the call still succeeds.
    if (!find(list, "id", id)) {
        Json::Value& entry = list.append(takeOut(part(empire, "former"), id)); // with what was done together today
        entry["id"] = whole(id);
        entry["type"] = type;
    }
    // Whoever is a friend now must not wait among the offers as well.
    takeOut(part(empire, "offers"), id);
    // This count covers both types together and has to follow every change of the list;
    // removeFriend() does the same.
    empire.info()["user"]["allynum"] = list.size();
    return true;
}

// Neither a friend, nor somebody with an offer open, nor somebody who was asked. The "former" do
// not count, so a friend who was removed can be suggested again.
bool isStranger(Empire& empire, int64_t id)
{
    return !find(part(empire, "list"), "id", id) && !find(part(empire, "offers"), "id", id) &&
           !find(part(empire, "asked"), "id", id);
}

/// The players among the posted friends, {"f_list":[20010,20018]}.
std::vector<const Rival*> platformFriends(const PracticeRequest& request)
{
    const std::string text = base64Decode(request.text("f_list"));
    // Reading starts behind the bracket. Without one, npos + 1 is 0 and the whole text is read.
    std::istringstream ids(text.substr(text.find('[') + 1));
    std::vector<const Rival*> found;
    // The ignore() drops the comma after each number. In the example it drops the closing bracket
    // after 20018, the next reading fails at the brace and the loop ends. Ids that belong to no
    // rival are skipped.
    for (int64_t id; ids >> id; ids.ignore())
        if (const Rival* who = rivalOfUser(id))
            found.push_back(who);
    return found;
}

Json::Value offerOf(const Rival& who, int type)
{
    Json::Value row = who.row();
    row["type"] = type;
    row["u_id"] = type == kPlatform ? std::to_string(userIdOf(who)) : "";
    return row;
}

PracticeReply friendList(Empire& empire, const PracticeRequest&)
{
    Json::Value data;
    data["friend_list"] = Json::arrayValue;
    for (const Json::Value& entry : part(empire, "list")) {
        const Rival& who = knownRival(entry["id"].asInt64());
        Json::Value row = entryOf(who.id, entry["type"].asInt());
        row["name"] = escapeQuery(who.name);
        row["level"] = who.level;
        row["title"] = who.title;
        row["race"] = who.race;
        // 1 means still possible today; it turns 0 once onceADay() has stamped the entry with the
        // current day.
        row["drill"] = entry["drilled"].asInt64() == today(empire) ? 0 : 1;
        row["gift"] = entry["gifted"].asInt64() == today(empire) ? 0 : 1;
        row["login"] = whole(empire.now() - who.awaySeconds);
        row["user_id"] = entry["type"].asInt() == kPlatform ? std::to_string(userIdOf(who)) : "";
        data["friend_list"].append(row);
    }
    return data;
}

// The result of befriend() is not looked at: once 30 are in, the rest are passed over and the
// reply stays a success.
PracticeReply addPlatformFriends(Empire& empire, const PracticeRequest& request)
{
    for (const Rival* who : platformFriends(request))
        befriend(empire, who->id, kPlatform);
    return {};
}

PracticeReply offers(Empire& empire, const PracticeRequest&)
{
    Json::Value data;
    data["offer_list"] = Json::arrayValue;
    for (const Json::Value& entry : part(empire, "offers"))
        data["offer_list"].append(offerOf(knownRival(entry["id"].asInt64()), entry["type"].asInt()));
    return data;
}

/// Empires that may become friends; with "opt", those that may be named as the referrer.
PracticeReply suggestions(Empire& empire, const PracticeRequest& request)
{
    Json::Value data;
    Json::Value& known = data["friend_list"] = Json::arrayValue;
    Json::Value& suggested = data["suggest_list"] = Json::arrayValue;
    // For the referrer even friends are listed, and the second list stays empty.
    const bool forReferrer = request.number("opt") == 1;
    for (const Rival* who : platformFriends(request))
        if (forReferrer || isStranger(empire, who->id))
            known.append(offerOf(*who, kPlatform));
    // All rivals are gone through rather than the first 12, because friends, open requests and
    // those in the first list drop out on the way.
    for (const Rival& who : rivalsNear(empire.level(), rivals().size()))
        if (!forReferrer && suggested.size() < kSuggestions && isStranger(empire, who.id) &&
            !find(known, "e_id", who.id))
            suggested.append(offerOf(who, kGame));
    return data;
}

PracticeReply askOrAnswer(Empire& empire, const PracticeRequest& request)
{
    const int64_t id = request.number("fid"), mode = request.number("mode");
    // Any value but kPlatform counts as kGame, which keeps the index into kMostFriends valid.
    const int type = request.number("f_type") == kPlatform ? kPlatform : kGame;
    if (!rival(id))
        return PracticeReply::refuse(refusal::kGone);
    // Room is looked for now and once more in befriend() when the answer is due, since the list
    // may fill up in between.
    if (mode == kAsk && !hasRoomFor(empire, type))
        return PracticeReply::refuse(refusal::kFriendsFull);
    if (mode == kAsk) {
        // Asking the same rival twice is answered as a success, but the first entry and its due
        // time stay as they are.
        Json::Value asked = entryOf(id, type);
        asked["due"] = whole(empire.now() + kAnswerTime);
        if (!find(part(empire, "asked"), "id", id))
            part(empire, "asked").append(asked);
        return {};
    }
    // Only an offer that was waiting can be answered; null from takeOut() means there was none,
    // which ends in kNotPossible.
    const bool wasOffered = !takeOut(part(empire, "offers"), id).isNull();
    if (wasOffered && (mode == kReject || (mode == kAccept && befriend(empire, id, type))))
        return {};
    return PracticeReply::refuse(wasOffered ? refusal::kFriendsFull : refusal::kNotPossible);
}

PracticeReply removeFriend(Empire& empire, const PracticeRequest& request)
{
    const Json::Value entry = takeOut(part(empire, "list"), request.number("f_id"));
    if (entry.isNull())
        return PracticeReply::refuse(refusal::kGone);
    // The entry is kept whole because befriend() fetches it from here. Otherwise removing and
    // adding a friend would wipe the day stamps and allow a second gift on the same day.
    part(empire, "former").append(entry);
    empire.info()["user"]["allynum"] = part(empire, "list").size();
    return {};
}

/// False when that friend has had it today.
bool onceADay(Empire& empire, Json::Value& entry, const char* deed)
{
    // The exchange writes today's number and hands back the old one in a single step. An entry
    // without a stamp reads as 0, so the first deed passes; a second on the same day finds equal
    // numbers and fails.
    return std::exchange(entry[deed], whole(today(empire))).asInt64() != today(empire);
}

PracticeReply sendGift(Empire& empire, const PracticeRequest& request)
{
    Json::Value* receiver = find(part(empire, "list"), "id", request.number("a_id"));
    Json::Value* hero = empire.hero(request.number("h_id"));
    // The hero is checked before onceADay(), because that stamps the entry: a wrong hero must not
    // use up the day's gift.
    if (!hero)
        return PracticeReply::refuse(refusal::kNotPossible);
    if (!receiver || !onceADay(empire, *receiver, "gifted"))
        return PracticeReply::refuse(refusal::kGone);
    // Only a note is left here; rivalsAnswer() posts the gift in return when the note is due.
    Json::Value thanks;
    thanks["id"] = (*receiver)["id"];
    thanks["due"] = whole(empire.now() + kAnswerTime);
    part(empire, "thanks").append(thanks);

    const Json::Value bar = earnExperience(empire, *hero, kGiftExperience);
    Json::Value data;
    data["step"] = bar["exp1"];
    data["step2"] = bar["exp2"];
    data["step3"] = bar["exp3"];
    data["step4"] = bar["exp4"];
    return data;
}

PracticeReply drill(Empire& empire, const PracticeRequest& request)
{
    const Rival* partner = rival(request.number("tid"));
    if (!partner)
        return PracticeReply::refuse(refusal::kGone);
    // The daily limit holds for friends only. A rival who is not on the list has no entry to stamp
    // and can be drilled with again.
    if (Json::Value* entry = find(part(empire, "list"), "id", partner->id);
        entry && !onceADay(empire, *entry, "drilled"))
        return PracticeReply::refuse(refusal::kNotPossible);
    Json::Value order = ownSide(empire, kWarDrill);
    addRival(empire, order, *partner);
    PracticeReply reply = fight(empire, order, 0);
    for (const char* side : {"m_fleet", "t_fleet"}) // all ships come back
        for (Json::Value& fleet : reply.data["result"][side])
            fleet["number_1"] = 0;
    return reply;
}

/// The entries whose time has come, which leave the list.
Json::Value takeDue(Empire& empire, const char* name)
{
    Json::Value due = Json::arrayValue, waiting = Json::arrayValue;
    for (const Json::Value& entry : part(empire, name))
        (entry["due"].asInt64() <= empire.now() ? due : waiting).append(entry);
    // The rest is written back before the caller acts on what was due, so no entry is answered
    // twice.
    part(empire, name) = waiting;
    return due;
}

// Entries carry the moment at which they are due, so the second argument is not needed, and after
// a long break everything overdue is settled in one call.
void rivalsAnswer(Empire& empire, int64_t)
{
    for (const Json::Value& asked : takeDue(empire, "asked"))
        befriend(empire, asked["id"].asInt64(), asked["type"].asInt());
    for (const Json::Value& thanks : takeDue(empire, "thanks"))
        postGift(empire, kFriendsGift, {}, rival(thanks["id"].asInt64())->name);
}

std::string portrait(World& world, const PracticeRequest& request)
{
    // The number behind the last slash is the user id, and atoll() stops at the first other
    // character, such as a file ending. Text without a number gives 0, which is nobody's id, and
    // the content stays empty.
    const Rival* who = rivalOfUser(std::atoll(request.path.c_str() + request.path.rfind('/') + 1));
    if (!who)
        return "";
    return contentOf(world.settings().dataFolder + "/../../hero/small/hero-" + std::to_string(who->heroes.front()) +
                     ".png");
}

const Answers kFriendAnswers{
    {"A16031", friendList},   {"A16032", addPlatformFriends}, {"A16033", askOrAnswer}, {"A16036", offers},
    {"A16037", removeFriend}, {"A16043", suggestions},        {"A16005", sendGift},    {"A16039", drill},
};
const FeatureHooks kFriendHooks("friends", {.passTime = rivalsAnswer});
const WebPages kFriendPages{{"/portraits/", portrait}};
} // namespace

const Rival* rivalOfUser(int64_t userId)
{
    // Ids up to the offset are turned away, so rival() is never asked for zero or a negative
    // number.
    return userId > kUserIdOffset ? rival(userId - kUserIdOffset) : nullptr;
}

int64_t userIdOf(const Rival& who)
{
    return who.id + kUserIdOffset;
}

void receiveRequest(Empire& empire)
{
    const std::vector<Rival> near = rivalsNear(empire.level(), kSuggestions);
    const Rival& who = near[empire.roll(0, static_cast<int>(near.size()) - 1)];
    // The rival is drawn first and checked afterwards, without a second draw: if it is a friend or
    // was asked already, this call brings no request.
    if (part(empire, "offers").empty() && isStranger(empire, who.id))
        part(empire, "offers").append(entryOf(who.id, kGame));
}
