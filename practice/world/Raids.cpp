// Raids: the player's own, found in the campaign, and those of a few rivals. Their rewards come as gifts.

#include "practice/world/Raids.h"

#include "core/Store.h"
#include "engine/services/Http.h"
#include "practice/battle/Fights.h"
#include "practice/shared/Effects.h"
#include "practice/shared/FeatureHooks.h"
#include "practice/shared/Grants.h"
#include "practice/shared/Schedule.h"
#include "practice/shared/Technology.h"
#include "practice/shared/TimedEvents.h"

#include <algorithm>

namespace
{
// Keeps a list of open raids, each a boss with health, an end time and its hunters in order of
// damage. The player's own raid comes from findRaid or from the state at the beginning; those of
// rivals are added by list. strike books damage from player and rivals alike, and attackBoss turns
// a won fight into damage, spoils and, at zero health, rewards. Closing raids replaces the whole
// list, so pointers into it must not be used afterwards.
constexpr int kFirstBoss = 301, kBosses = 5, kHealthPerLevel = 12, kRivalsRaids = 3;
constexpr int64_t kStay = 6 * kHour;
constexpr int kBossFinished = 1, kHunterTitle = 13, kBaneTitle = 14;
// The numbers between the two belong to the three best hunters: postRewards uses 11, 12 and 13 for
// the first, second and third.
enum Gift { kBasicGift = 10, kFinderGift = 14 };

Json::Value& raids(Empire& empire)
{
    return empire["raids"]["list"];
}

// The own raid is the one whose finder is the player. The result is null without one, and other
// code relies on there being no more than one.
Json::Value* ownRaid(Empire& empire)
{
    return find(raids(empire), "e_id", asRival(empire).id);
}

pugi::xml_node bossOf(Empire& empire, const Json::Value& raid)
{
    return empire.tables().record("vqdata_npcmonster", raid["alien"].asInt());
}

/// Books one attack; the list of hunters stays in the order of their damage.
void strike(Json::Value& raid, const Rival& hunter, int64_t damage)
{
    raid["cur"] = whole(raid["cur"].asInt64() - damage);
    Json::Value& hunters = raid["dmg_list"];
    Json::Value* entry = find(hunters, "e_id", hunter.id);
    if (!entry) {
        entry = &hunters.append(hunter.row());
        (*entry)["name"] = escapeQuery(hunter.name);
    }
    (*entry)["dmg"] = whole((*entry)["dmg"].asInt64() + damage);
    (*entry)["num"] = (*entry)["num"].asInt() + 1;
    // Only one entry has grown, so a single pass from the end is enough. If the last of 50, 40 and
    // 30 gains 15, it passes 40 and stops below 50. Equal damage keeps its order.
    for (int i = static_cast<int>(hunters.size()) - 1; i > 0; --i)
        if (hunters[i]["dmg"].asInt64() > hunters[i - 1]["dmg"].asInt64())
            hunters[i].swap(hunters[i - 1]);
    raid["num"] = hunters.size();
}

/// Rivals wear a boss down, but leave its end to the player.
void letRivalsHunt(Empire& empire, Json::Value& raid, int count)
{
    // Each takes 4 to 14 percent of what is left at that moment, rounded down, so the health never
    // reaches zero here.
    for (const Rival& hunter : rivalsNear(empire.level(), count))
        strike(raid, hunter, raid["cur"].asInt64() * empire.roll(4, 14) / 100);
}

Json::Value& openRaid(Empire& empire, const Rival& finder, int boss)
{
    Json::Value raid;
    raid["id"] = empire["raids"]["opened"] = empire["raids"]["opened"].asInt() + 1;
    raid["alien"] = boss;
    raid["e_id"] = whole(finder.id);
    raid["name"] = escapeQuery(finder.name);
    // The boss is looked up through "alien", which must be set by now. A boss of level 30 has 360
    // health.
    raid["cur"] = raid["max"] = whole(kHealthPerLevel * number(bossOf(empire, raid), "level"));
    raid["num"] = raid["dmg"] = raid["help"] = 0;
    raid["giveup"] = 1;
    raid["end_time"] = whole(empire.now() + kStay);
    raid["dmg_list"] = Json::arrayValue;
    return raids(empire).append(raid);
}

template <class Gone> void closeRaids(Empire& empire, Gone gone)
{
    // The survivors are copied into a new list, which then replaces the old one.
    Json::Value open = Json::arrayValue;
    for (const Json::Value& raid : raids(empire))
        if (!gone(raid))
            open.append(raid);
    raids(empire) = open;
}

void closeRaid(Empire& empire, int64_t id)
{
    closeRaids(empire, [id](const Json::Value& raid) { return raid["id"].asInt64() == id; });
}

/// The hub shows the own raid's boss, and how many of its ships are beaten.
void tellHub(Empire& empire)
{
    const Json::Value* raid = ownRaid(empire);
    int64_t ships = 0;
    if (raid)
        for (const pugi::xml_node& part : bossOf(empire, *raid).child("fleetdatas").children())
            ships += number(part, "ship_num");
    empire["C01200"]["step3"] = raid ? (*raid)["alien"].asInt() : 0;
    // With 500 ships and 90 of 360 health left, 125 still stand and 375 are beaten. The lower
    // bound of 1 avoids a division by zero.
    empire["C01200"]["step4"] =
        whole(raid ? ships - ships * (*raid)["cur"].asInt64() / std::max<int64_t>((*raid)["max"].asInt64(), 1) : 0);
}

void openFirstRaid(Empire& empire)
{
    // Starts with an empty list, and opens the player's raid only if the hub already names a boss.
    raids(empire) = Json::arrayValue;
    if (const int boss = empire["C01200"]["step3"].asInt())
        openRaid(empire, asRival(empire), boss);
}

void closeExpiredRaids(Empire& empire, int64_t)
{
    const int64_t now = empire.now();
    closeRaids(empire, [now](const Json::Value& raid) { return raid["end_time"].asInt64() <= now; });
    tellHub(empire);
}

PracticeReply list(Empire& empire, const PracticeRequest&)
{
    // A missing time reads as 0, so the first look from kRaidLevel on brings rivals' raids at
    // once, and later ones come no sooner than six hours after.
    if (empire.level() >= kRaidLevel && empire.now() >= empire["raids"]["sighting"].asInt64()) {
        empire["raids"]["sighting"] = whole(empire.now() + kStay);
        for (int n = 0; const Rival& finder : rivalsNear(empire.level(), kRivalsRaids, asRival(empire).race)) {
            // The three raids get bosses 302, 303 and 304, and are hunted by three, six and nine
            // rivals. Each runs out before the next sighting or at the same time.
            Json::Value& raid = openRaid(empire, finder, kFirstBoss + ++n);
            raid["end_time"] = whole(raid["end_time"].asInt64() - finder.trait("raid", 0, kStay / 2));
            letRivalsHunt(empire, raid, 3 * n);
        }
    }
    constexpr int kAllies = 3;
    // callAllies only sets the flag; the allies strike when the list is next asked for. Their
    // three entries then bring the count to the limit, so they don't strike twice.
    if (Json::Value* raid = ownRaid(empire); raid && (*raid)["help"].asBool() && (*raid)["num"].asInt() < kAllies)
        letRivalsHunt(empire, *raid, kAllies); // not sooner: the last list's cards count the hunters
    Json::Value data;
    data["raid_list"] = raids(empire);
    return data;
}

PracticeReply raidInfo(Empire& empire, const PracticeRequest& request)
{
    const Json::Value* raid = find(raids(empire), "id", request.number("rid"));
    if (!raid)
        return PracticeReply::refuse(refusal::kGone);
    Json::Value data;
    data["raid_info"] = *raid;
    return data;
}

PracticeReply giveUpRaid(Empire& empire, const PracticeRequest& request)
{
    const Json::Value* raid = ownRaid(empire);
    if (!raid || (*raid)["id"].asInt64() != request.number("rid"))
        return PracticeReply::refuse(refusal::kGone);
    closeRaid(empire, request.number("rid"));
    return {};
}

PracticeReply callAllies(Empire& empire, const PracticeRequest& request)
{
    Json::Value* raid = ownRaid(empire);
    // Help can be called once for a raid, and only for the player's own.
    if (!raid || (*raid)["id"].asInt64() != request.number("rid") || (*raid)["help"].asInt() > 0)
        return PracticeReply::refuse(refusal::kGone);
    (*raid)["help"] = 1;
    return {};
}

/// Owned, or spent on its technology.
bool knowsDesign(Empire& empire, int design)
{
    const pugi::xml_node tech = rowWith(empire.tables().file("vqdata_technology").children(), "itemrequired", design);
    return empire.itemNumber(design) > 0 || isDeveloped(empire, number(tech, "ID"));
}

/// Each boss guards two designs, and leaves one that the player doesn't know. After the first victory that is the
/// second: the first may still lie in the mailbox.
int designOf(Empire& empire, const Json::Value& raid)
{
    constexpr int kDesigns[kBosses][2] = {{901, 911}, {902, 912}, {903, 913}, {904, 914}, {905, 906}};
    const int* designs = kDesigns[raid["alien"].asInt() - kFirstBoss];
    const bool beatenBefore = empire["raids"]["beaten"].isMember(raid["alien"].asString());
    // The condition serves as the index, 0 or 1. A player who lacks both designs gets the first
    // from his first victory and the second from the next; one who has only the second gets the
    // first.
    return designs[knowsDesign(empire, designs[0]) || (beatenBefore && !knowsDesign(empire, designs[1]))];
}

void postRewards(Empire& empire, const Json::Value& raid)
{
    constexpr int kItemCode = 7, kHunterItem = 205, kBestItems[] = {721, 711, 701};
    const std::string boss = raid["alien"].asString();
    const int64_t own = asRival(empire).id, level = number(bossOf(empire, raid), "level");
    postGift(empire, kBasicGift, {level, level / 5, kHunterItem}, boss);
    // The player holds at most one of these places, so no more than one of the three gifts is
    // sent.
    for (int rank = 0; rank < std::ssize(kBestItems); ++rank)
        if (raid["dmg_list"][rank]["e_id"].asInt64() == own)
            postGift(empire, kBasicGift + 1 + rank, {kItemCode, 1, kBestItems[rank]}, boss);
    if (raid["e_id"].asInt64() == own)
        postGift(empire, kFinderGift, {kItemCode, 1, designOf(empire, raid)}, boss);
    // Must come after designOf, or a first victory would already look like a repeated one. The
    // bosses are keys, so beating one again doesn't raise the count for the title.
    empire["raids"]["beaten"][boss] = true;
    grantTitle(empire, kHunterTitle);
    if (empire["raids"]["beaten"].size() == kBosses)
        grantTitle(empire, kBaneTitle);
}

void addBoss(Empire& empire, Json::Value& order, const pugi::xml_node& monster)
{
    constexpr int kBodyHealth = 50; // a boss is one body, which its count wears down
    constexpr int kBetter = 200;
    order["target_info"]["t_eid"] = static_cast<int>(number(monster, "id"));
    Json::Value& parts = order["target_info"]["t_fleet"];
    pugi::xml_node sign = monster.child("features").first_child(); // of its own weapons, and then of its brood's
    for (const pugi::xml_node& part : monster.child("fleetdatas").children()) {
        const int slot = static_cast<int>(parts.size()), weapon = weaponOf(sign.text().get());
        const auto ships = slot == 0 ? kBodyHealth : static_cast<int>(number(part, "ship_num"));
        Json::Value& added = parts.append(orderedFleet(empire, slot, slot == 0 ? 1401 : 1101, weapon, ships, kBetter));
        added["pos"] = slot == 0 ? 12 : slot == 1 ? 20 : 26; // it needs room
        // If there are more parts than signs, the last sign serves for the rest.
        sign = sign.next_sibling() ? sign.next_sibling() : sign;
    }
}

/// The report weighs the attack against the whole boss, of which it has taken a bite.
void tellBite(Json::Value& parts, int64_t strength, int64_t damage)
{
    for (Json::Value& part : parts)
        part["number"] = part["number_1"] = 0;
    parts[0]["number"] = whole(strength);
    parts[0]["number_1"] = whole(damage);
}

PracticeReply attackBoss(Empire& empire, const PracticeRequest& request)
{
    constexpr int kGoldPerDamage = 120, kMineralsPerDamage = 90;
    // The raid may be a rival's as well; only the finder's gift depends on whose it is.
    Json::Value* raid = find(raids(empire), "id", request.number("rid"));
    if (!raid)
        return PracticeReply::refuse(refusal::kGone);
    Json::Value order = ownSide(empire, kWarRaidBoss);
    addBoss(empire, order, bossOf(empire, *raid));
    PracticeReply reply = fight(empire, order);
    if (reply.error != refusal::kNone)
        return reply;

    int64_t damage = 0;
    for (const JsonView part : JsonView(reply.data)("result.t_fleet"))
        damage += part("number_1").number();
    const int64_t strength = (*raid)["cur"].asInt64();
    // A lost fight does no damage, and a won one no more than the health left, so the health ends
    // at exactly zero and the check below can rely on it.
    damage = won(reply) ? std::min(damage, strength) : 0;
    tellBite(reply.data["result"]["t_fleet"], strength, damage);
    if (damage == 0)
        return reply;
    strike(*raid, asRival(empire), damage);
    (*raid)["dmg"] = whole((*raid)["dmg"].asInt64() + damage);
    const int today = empire.dailyEvent(kSpoilsEvent).value_or(0);
    // A damage of 30 is worth 3600 gold and 2700 minerals before the day's event changes them.
    const Goods spoils{.gold = changedBy(damage * kGoldPerDamage, today),
                       .mineral = changedBy(damage * kMineralsPerDamage, today),
                       .item = eventItem(empire),
                       .itemNumber = 1};
    empire.gain(spoils);
    reply.data["step"] = whole(spoils.gold);
    reply.data["step2"] = whole(spoils.mineral);
    reply.data["step6"] = spoils.item;
    if ((*raid)["cur"].asInt64() == 0) {
        reply.data["result"]["result"] = kBossFinished;
        postRewards(empire, *raid);
        // Comes last because it replaces the list that raid points into, and postRewards still
        // needs the hunters.
        closeRaid(empire, request.number("rid"));
    }
    return reply;
}

const FeatureHooks kRaidHooks("raids", {.begin = openFirstRaid, .passTime = closeExpiredRaids});
const Answers kRaidAnswers{
    {"A16040", list}, {"A16041", raidInfo}, {"A16042", attackBoss}, {"A16044", giveUpRaid}, {"A16045", callAllies},
};
} // namespace

bool mayFindRaid(Empire& empire)
{
    return empire.level() >= kRaidLevel && !ownRaid(empire);
}

// Doesn't check for an open raid itself, so mayFindRaid has to be asked first. The count goes
// round the five bosses: the first find is 302, the fourth 305, the fifth 301.
int findRaid(Empire& empire)
{
    Json::Value& found = empire["raids"]["found"];
    found = found.asInt() + 1;
    return openRaid(empire, asRival(empire), kFirstBoss + found.asInt() % kBosses)["alien"].asInt();
}
