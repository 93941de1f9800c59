// Invitations bring visitors, who are hired or sent off. Whoever has served the empire stays in its collection.

#include "practice/shared/FeatureHooks.h"
#include "practice/shared/HeroGrowth.h"
#include "practice/shared/Schedule.h"
#include "practice/world/Heroes.h"
#include "practice/world/World.h"

#include <algorithm>
#include <array>
#include <vector>

namespace
{
// The values are those of the request's "mode" field, and their order counts: invite checks the
// range from first to last, and drawHero takes kSpecial and whatever follows it as having a
// featured hero.
enum Kind { kFree, kNormal, kAdvanced, kSpecial, kThisMonth };
/// The rows of the table of chances that the game shows.
enum Rank { kUnique, kMaster, kFiveStars, kFourStars, kThreeStars, kTwoStars, kRanks };

/// A letter that may be sent, and the least that it promises by its text.
struct Letter {
    // 0 fills a place that the row doesn't need; sendLetter and invitationsOf pass over it.
    int item;
    Rank least;
};
// Ranks run from best to worst, so a smaller rank is a better one, and std::min picks the better
// of two.
struct Invitation {
    std::array<Letter, 3> letters; // the first are sent first
    Rank promised;                 // to one of ten
    // Indexed by Rank. A row must add up to 100, as drawRank walks along it without checking for
    // its end.
    std::array<int, kRanks> percent, percentInEvent;
};
// The rows stand for kNormal, kAdvanced and kSpecial, in this order; callers subtract kNormal from
// a kind to find its row.
constexpr Invitation kInvitations[] = {
    {{{{501, kTwoStars}, {506, kTwoStars}}}, kFourStars, {0, 1, 2, 12, 35, 50}, {0, 2, 4, 12, 35, 47}},
    {{{{503, kFourStars}, {502, kThreeStars}, {507, kThreeStars}}},
     kFiveStars,
     {1, 3, 8, 33, 55, 0},
     {2, 6, 16, 33, 43, 0}},
    {{{{504, kFiveStars}, {406, kFourStars}, {508, kFourStars}}},
     kFiveStars,
     {4, 9, 17, 70, 0, 0},
     {8, 18, 34, 40, 0, 0}},
};
// kEveryVisitor comes in place of a hero's id when sendOff is to empty the whole list.
constexpr int kRecruitmentEvent = 6, kEveryVisitor = 999;
constexpr int kChip = 205, kMasterChip = 206, kChipsOfUnique = 20, kFirstSkillChip = 211;
constexpr int kWages = 50;
constexpr int64_t kFreeEvery = 2 * kHour;

// Gives a reference into the empire's own data, so appending or assigning to it changes what is
// kept.
Json::Value& visitors(Empire& empire)
{
    return empire["C16000"]["hero_list2"];
}

// --- Who comes ---

Rank heroRank(Empire& empire, const pugi::xml_node& hero)
{
    // Looks for the hero's value of a field in one list of the master table.
    const auto listed = [&](const char* list, const char* field) {
        for (const pugi::xml_node entry : empire.tables().file("vqdata_heromaster").child(list))
            if (entry.text().as_int() == number(hero, field))
                return true;
        return false;
    };
    const int64_t grade = number(hero, "grade");
    if (grade >= 6)
        return kUnique;
    // A hero of grade 5 is a master only if both the job and the skill are listed; one of the two
    // leaves five stars.
    if (grade == 5)
        return listed("job_ids", "job") && listed("skill_ids", "skill_id") ? kMaster : kFiveStars;
    return grade == 4 ? kFourStars : grade == 3 ? kThreeStars : kTwoStars;
}

/// With a specialty, only those who have it.
int anyHero(Empire& empire, Rank rank, int specialty = 0)
{
    std::vector<int> ids;
    for (const pugi::xml_node entry : empire.tables().file("vqdata_herospecial2")) {
        // Rank and specialty are judged by the first entry under "herodatas", while the id comes
        // from the hero's outer record.
        const pugi::xml_node hero = entry.child("herodatas").first_child();
        if (heroRank(empire, hero) == rank && (specialty == 0 || number(hero, "special") == specialty))
            ids.push_back(static_cast<int>(number(entry, "id")));
    }
    // With no match the roll is from 0 to 0 and at() throws std::out_of_range, so a rank must have
    // a hero for each specialty asked of it.
    return ids.at(empire.roll(0, std::max<int>(ids.size(), 1) - 1));
}

// Takes each rank's share off the lot until the lot fits into one. For a normal invitation outside
// the event, a lot of 10 passes 0, 1 (leaving 9) and 2 (leaving 7), then fits into 12: four stars.
Rank drawRank(Empire& empire, const Invitation& invitation)
{
    const auto& percent = empire.dailyEvent(kRecruitmentEvent) ? invitation.percentInEvent : invitation.percent;
    int rank = kUnique;
    for (int lot = empire.roll(1, 100); lot > percent[rank]; ++rank)
        lot -= percent[rank];
    return static_cast<Rank>(rank);
}

// A unique hero of the two highest kinds is the featured one when the roll gives 0; a roll of 1
// draws from the unique heroes at large. Lower kinds and ranks don't roll here at all.
int drawHero(Empire& empire, int kind, Rank rank)
{
    if (rank != kUnique || kind < kSpecial || empire.roll(0, 1))
        return anyHero(empire, rank);
    const pugi::xml_node featured = empire.tables().file("vqdata_herounique").first_child();
    return static_cast<int>(number(featured, kind == kSpecial ? "main_hero" : "main_hero2"));
}

/// Young empires get their heroes for less.
void askWages(Empire& empire, Json::Value& visitor)
{
    // Grade counts squared: a visitor of grade 3 asks an empire of level 10 for 50 * 3 * 3 * 10 =
    // 4500 gold. The price is fixed on arrival and doesn't follow the empire's later levels.
    const int grade = asNumber(visitor["grade"]);
    visitor["cost_gold"] = kWages * grade * grade * empire.level();
}

// Adds a visitor with the status "V", which hire turns into "N". The caller must have checked the
// room with hasRoomFor.
void arrive(Empire& empire, int heroId)
{
    Json::Value hero = empire.recruit(heroId);
    hero["status"] = "V";
    askWages(empire, hero);
    visitors(empire).append(hero);
}

// The whole party must fit: with 15 waiting and a limit of 20, ten are refused though one could
// still come.
bool hasRoomFor(Empire& empire, int count)
{
    return static_cast<int>(visitors(empire).size()) + count <= empire.setting("max_hero_waiting");
}

/// One letter of a kind, and what it promises; false when there is none left.
bool sendLetter(Empire& empire, const Invitation& invitation, Rank& promised)
{
    // pay answers with an empty text on success, so the first letter that the empire can pay is
    // spent and the loop ends. Ten normal invitations with four of item 501 use these up and then
    // go on with 506.
    for (const auto& [item, least] : invitation.letters) {
        if (item == 0 || !empire.pay({.item = item, .itemNumber = 1}).empty())
            continue;
        promised = least;
        return true;
    }
    return false;
}

/// `promised`: for each hero who is to come.
std::string payInvitation(Empire& empire, int kind, bool rich, const Invitation& invitation,
                          std::vector<Rank>& promised)
{
    // `promised` has an entry for each hero, so its size tells one visitor from ten.
    const auto count = static_cast<int>(promised.size());
    if (kind == kFree) {
        Json::Value& wait = empire.info()["user"]["hero_left_time"];
        // The free invitation is for one visitor and needs a wait that has run down to 0; ten at
        // once are refused even then.
        const bool due = wait.asInt() == 0 && count == 1;
        wait = whole(kFreeEvery);
        return due ? "" : refusal::kNotPossible;
    }
    // Crystals leave `promised` as it came, at kTwoStars. That is the lowest rank, so it doesn't
    // better any draw.
    if (rich)
        return empire.pay({.crystal = empire.setting(count == 1 ? "crystal_hero_invite_1" : "crystal_hero_invite_10")});
    // Letters are paid one by one, each writing its promise for its own hero. all_of stops at the
    // first hero for whom no letter is left.
    const auto send = [&](Rank& rank) { return sendLetter(empire, invitation, rank); };
    return std::ranges::all_of(promised, send) ? "" : refusal::kNoInvitations;
}

// Checks the request and the room, takes the payment, and only then draws; nothing after the
// payment can refuse. One function answers for one visitor and for ten, told apart by the
// request's id.
PracticeReply invite(Empire& empire, const PracticeRequest& request)
{
    if (request.number("mode") < kFree || request.number("mode") > kThisMonth)
        return PracticeReply::refuse(refusal::kNotPossible);
    const int kind = static_cast<int>(request.number("mode")), count = request.id == "A16063" ? 10 : 1;
    // kFree shares the row of kNormal, and kThisMonth that of kSpecial: clamping 0 to 4 into 1 to
    // 3 and taking off 1 gives the rows 0, 0, 1, 2, 2.
    const Invitation& invitation = kInvitations[std::clamp<int>(kind, kNormal, kSpecial) - kNormal];
    if (!hasRoomFor(empire, count))
        return PracticeReply::refuse(refusal::kVisitorsFull);
    std::vector<Rank> promised(count, kTwoStars);
    if (const auto missing = payInvitation(empire, kind, request.number("rich"), invitation, promised);
        !missing.empty())
        return PracticeReply::refuse(missing);

    // Starts worse than any rank, so that the first hero sets it.
    Rank best = kRanks;
    for (int turn = 1; turn <= count; ++turn) {
        // The better of the draw and the letter's promise: a draw of three stars on a letter that
        // promises four brings four.
        Rank rank = std::min(drawRank(empire, invitation), promised[turn - 1]);
        // The tenth hero makes good the promise to a party of ten, if none of the nine before did.
        // A single invitation doesn't get to this turn.
        if (turn == 10 && best > invitation.promised)
            rank = std::min(rank, invitation.promised);
        best = std::min(best, rank);
        arrive(empire, drawHero(empire, kind, rank));
    }
    if (!request.fields.contains("rich")) // asked by a screen on which visitors chat
        empire["C16000"]["step7"] = 1;

    Json::Value data;
    data["hero_list2"] = visitors(empire);
    // The three fields tell how many letters are left for the normal, advanced and special kinds,
    // counted after the payment.
    for (int next = kNormal; const char* key : {"step", "step2", "step3"})
        data[key] = whole(invitationsOf(empire, next++));
    return data;
}

// --- Hero points ---

/// "type" asks for a hero who excels in attack (1), defence (2) or governing (3).
PracticeReply recruitByPoints(Empire& empire, const PracticeRequest& request)
{
    Json::Value& list = empire["C16000"];
    const int64_t type = request.number("type");
    // "step5" holds the points and "step6" the price of a hero in points; having exactly the price
    // is enough.
    if (type < 0 || type > 3 || list["step5"].asInt() < list["step6"].asInt())
        return PracticeReply::refuse(refusal::kNotPossible);
    if (!hasRoomFor(empire, 1))
        return PracticeReply::refuse(refusal::kVisitorsFull);
    list["step5"] = list["step5"].asInt() - list["step6"].asInt();
    // News for chatWithVisitors, which pays out once and clears it.
    list["step7"] = 1;
    // A type of 1, 2 or 3 becomes the specialty 2, 3 or 4 of the hero table; type 0 becomes 0,
    // which asks for no specialty.
    arrive(empire, anyHero(empire, kFiveStars, type == 0 ? 0 : static_cast<int>(type) + 1));
    return {};
}

// Pays only while there is news: 5 to 20 points in steps of 5, and an item if a second roll gives
// 1, with a third choosing between the two chips. Without news it answers 0 for both.
PracticeReply chatWithVisitors(Empire& empire, const PracticeRequest&)
{
    Json::Value& list = empire["C16000"];
    const bool hasNews = list["step7"].asInt() != 0;
    const int points = hasNews ? 5 * empire.roll(1, 4) : 0;
    const int item = hasNews && empire.roll(0, 1) ? (empire.roll(0, 1) ? kChip : kFirstSkillChip) : 0;
    // Cleared whatever came of the rolls, so another chat brings nothing until new visitors give
    // news.
    list["step7"] = 0;
    list["step5"] = list["step5"].asInt() + points;
    if (item)
        empire.addItem(item, 1);
    Json::Value data;
    data["step"] = points;
    data["step2"] = item;
    return data;
}

// --- Deciding ---

bool isUnique(const Json::Value& hero)
{
    return hero["collection_id"].asInt() > 0;
}

PracticeReply hire(Empire& empire, const PracticeRequest& request)
{
    Json::Value hero = takeOut(visitors(empire), request.number("h_id"));
    // Hiring works alike from both screens; the id only picks the words of the refusal when there
    // is no room.
    const bool amongVisitors = request.id == "A16061";
    if (hero.isNull())
        return PracticeReply::refuse(refusal::kGone);
    if (servesAlready(empire, hero))
        return PracticeReply::refuse(refusal::kHasHeroAlready);
    if (livingIn(empire, false) >= empire["C16000"]["step"].asInt())
        return PracticeReply::refuse(amongVisitors ? refusal::kHeroListFull : refusal::kHeroSlotsFull);
    // The gold is asked for last, after the checks for a double and for a free place, so that a
    // refusal by these costs nothing.
    if (const std::string missing = empire.pay({.gold = hero["cost_gold"].asInt64()}); !missing.empty())
        return PracticeReply::refuse(missing);
    hero["status"] = "N";
    // Service counts from now.
    hero["ctime"] = std::to_string(empire.now());
    welcome(empire, hero);
    Json::Value data;
    data["hero_info"] = hero;
    return data;
}

/// Visitors leave a chip for each star, the best of them master chips. Unique heroes aren't sent off.
PracticeReply sendOff(Empire& empire, const PracticeRequest& request)
{
    const int64_t id = request.number("h_id");
    if (id != kEveryVisitor) {
        // Only a single visitor needs this check. When all are sent off, the unique ones simply
        // stay.
        const Json::Value* visitor = find(visitors(empire), "id", id);
        if (!visitor || isUnique(*visitor))
            return PracticeReply::refuse(visitor ? refusal::kHasHeroAlready : refusal::kGone);
    }
    // Adds up by item, so that the answer has one pair for each kind of chip: visitors of grades
    // 3, 4 and 5 leave 7 of kChip and 5 of kMasterChip.
    std::map<int, int> chips;
    Json::Value staying = Json::arrayValue;
    for (const Json::Value& visitor : visitors(empire)) {
        if (isUnique(visitor) || (id != kEveryVisitor && visitor["id"].asInt64() != id))
            staying.append(visitor);
        else
            chips[asNumber(visitor["grade"]) >= 5 ? kMasterChip : kChip] += asNumber(visitor["grade"]);
    }
    // The list is replaced by those who stay, after the loop that reads it has ended.
    visitors(empire) = staying;

    Json::Value data;
    data["pair_list"] = Json::arrayValue;
    for (const auto& [item, count] : chips) {
        empire.addItem(item, count);
        Json::Value& pair = data["pair_list"].append(Json::objectValue);
        pair["id"] = item;
        pair["num"] = count;
    }
    return data;
}

PracticeReply takeKeepsake(Empire& empire, const PracticeRequest& request)
{
    // Refuses both an id that isn't among the visitors and a visitor who isn't unique.
    if (!isUnique(takeOut(visitors(empire), request.number("h_id"))))
        return PracticeReply::refuse(refusal::kGone);
    empire.addItem(kMasterChip, kChipsOfUnique);
    Json::Value data;
    data["step"] = kMasterChip;
    data["step2"] = kChipsOfUnique;
    return data;
}

// --- The collection ---

void collect(Empire& empire, int64_t)
{
    Json::Value& collection = empire["C16064"]["hero_collection"];
    // Runs as time passes and adds those now in service with grade 5 or more. Entries are kept by
    // the last two digits of the image, so an image 1234 is entry 34, and find keeps a second hero
    // with the same digits from being added again.
    for (const Json::Value& hero : empire["C16000"]["hero_list"])
        if (const int id = asNumber(hero["image"]) % 100; asNumber(hero["grade"]) >= 5 && !find(collection, "id", id))
            collection.append(Json::objectValue)["id"] = id;
}

/// The heroes that an empire starts with have served a day for each level gained, so that some of them may retire.
void begin(Empire& empire)
{
    // A hero of level 1 starts serving now, one of level 5 four days ago.
    for (Json::Value& hero : empire["C16000"]["hero_list"])
        hero["ctime"] = std::to_string(empire.now() - (asNumber(hero["level"]["cur"]) - 1) * kDay);
    // The first visitors didn't come through arrive, so their price is set here.
    for (Json::Value& visitor : visitors(empire))
        askWages(empire, visitor);
}

const FeatureHooks kRecruitmentHooks("recruitment", {.begin = begin, .passTime = collect});
const Answers kRecruitmentAnswers{
    {"A16002", invite}, {"A16063", invite}, {"A16006", recruitByPoints}, {"A16007", chatWithVisitors},
    {"A16001", hire},   {"A16061", hire},   {"A16062", sendOff},         {"A16065", takeKeepsake},
};
} // namespace

// Adds up the letters of one row. `kind` must be from kNormal to kSpecial, as it isn't clamped
// here and others would read outside the table.
int64_t invitationsOf(Empire& empire, int kind)
{
    int64_t count = 0;
    for (const Letter& letter : kInvitations[kind - kNormal].letters)
        count += letter.item ? empire.itemNumber(letter.item) : 0;
    return count;
}
