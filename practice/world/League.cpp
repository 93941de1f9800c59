// The league's seasons: entries, rounds and rewards by the clock, and the hall of fame.
#include "practice/world/League.h"

#include "core/Store.h"
#include "practice/shared/FeatureHooks.h"
#include "practice/shared/Grants.h"
#include "practice/shared/Schedule.h"
#include "practice/world/LeagueGroup.h"

#include <algorithm>
#include <set>

namespace
{
// A season has 7 * 3 + 1 = 22 phases, numbered 0 to 21; the last one is the rest. kFirstSeason is
// the id of the clock's round 0 unless the empire has stored another.
constexpr int kRounds = 7, kPhasesOfRound = 3, kFirstSeason = 4;
// One round takes 10 + 10 + 5 = 25 minutes, so a season with its rest takes 7 * 25 + 10 = 185
// minutes.
constexpr int64_t kEntryTime = 10 * kMinute, kRoundTime = 10 * kMinute, kRewardTime = 5 * kMinute, kRest = 10 * kMinute;
constexpr int kLeaguePoints = 106, kLeagueGift = 41, kTopGrade = 11;
// A battle elsewhere is numbered winner * 1000 + n, and `replay` divides by 1000 to find the
// winner again. The player's own battles start at 1, so a group must stay below 1000 battles for
// the two kinds to be told apart.
constexpr int kBattlesApart = 1000;
constexpr int kSeasonsRemembered = 6, kPlacesOfFame = 20;

// The order of the lengths defines the phase numbers that `statusOf` and `followClock` take apart,
// so all three must change together.
const Schedule kSeason("league", [] {
    std::vector<int64_t> lengths;
    for (int round = 0; round < kRounds; ++round)
        lengths.insert(lengths.end(), {kEntryTime, kRoundTime, kRewardTime});
    lengths.push_back(kRest);
    return lengths;
}());

LeagueStatus statusOf(int phase)
{
    // Relies on the order of LeagueStatus. Phase 4 gives 4 % 3 + 1 = 2, the fighting of the second
    // round; phase 21 is the rest after the season.
    return phase == kRounds * kPhasesOfRound ? kLeagueSeasonOver : LeagueStatus(phase % kPhasesOfRound + 1);
}

int field(Empire& empire, const char* name)
{
    // A field that was never set is null and reads as 0, which is why an e_league_id of 0 stands
    // for "never entered".
    return empire["league"][name].asInt();
}

bool isEntered(Empire& empire)
{
    // Both must match, as the round numbers start again in each season.
    return field(empire, "id") == field(empire, "e_league_id") &&
           field(empire, "round") == field(empire, "e_league_round");
}

bool isEnteredDuring(Empire& empire, LeagueStatus status)
{
    return isEntered(empire) && field(empire, "status") == status;
}

/// The practice servers share one league file.
pugi::xml_node grades(Empire& empire)
{
    return empire.tables().file("vqdata_league_1").child("league_datas");
}

pugi::xml_node gradeEntry(Empire& empire, int grade)
{
    return rowWith(grades(empire), "grade", grade);
}

/// The grade after the last round, or the one that the level gives before the first. 0 while that is too low.
int nextGrade(Empire& empire)
{
    if (empire.has("league_grade"))
        return empire["league_grade"].asInt();
    int grade = 0;
    // The last entry that the level reaches wins, so the file must list its grades from the lowest
    // level upwards.
    for (const pugi::xml_node& entry : grades(empire))
        if (empire.level() >= number(entry, "level_min"))
            grade = static_cast<int>(number(entry, "grade"));
    return grade;
}

int groupNumber(Empire& empire, int grade)
{
    constexpr int kGroupsPerGrade = 9;
    // Gives a number from 1 to 9 that changes with season, round and grade. For season 5, round 2
    // and grade 3 it is (5 + 6) % 9 + 1 = 3.
    return (field(empire, "id") + field(empire, "round") * grade) % kGroupsPerGrade + 1;
}

LeagueGroup ownGroup(Empire& empire)
{
    // The group works on the empire's own record, so what it changes through this temporary object
    // stays.
    return {empire, empire["league_group"]};
}

/// A group of another grade in this round. Its battles' numbers begin with its winner's.
LeagueGroup groupWonBy(Empire& empire, int64_t winner)
{
    // Looking up a winner that has no group yet creates an empty entry. Callers that must not do
    // so ask `isMember` first.
    return {empire, empire["league_elsewhere"][std::to_string(winner)], winner * kBattlesApart};
}

// Nobody plays the rivals' battles in the background. They are caught up here whenever somebody
// looks, so callers that need current stars must come through this method and not `ownGroup`.
LeagueGroup groupByNow(Empire& empire)
{
    LeagueGroup group = ownGroup(empire);
    // "duration" is the time left: with 4 of the 10 minutes left, the battles of the first 6 are
    // played. Once the entered round's fighting is over, all of it is played; during its
    // applications, or without an entry, nothing is.
    if (isEnteredDuring(empire, kLeagueRounds))
        group.playUntil(kRoundTime - field(empire, "duration"), kRoundTime);
    else if (field(empire, "e_league_id") != 0 && !isEnteredDuring(empire, kLeagueApplications))
        group.playUntil(kRoundTime, kRoundTime);
    return group;
}

// --- The end of a round ---

struct Outcome {
    int rank = 0, band = 0, stars = 0, move = 0;
    Goods goods;
};

/// Moves the empire to its next grade and adds the round to its season. The goods are the caller's to hand over.
Outcome settleRound(Empire& empire)
{
    const LeagueGroup group = groupByNow(empire);
    const int64_t own = asRival(empire).id;
    const int grade = field(empire, "e_league_grade");
    Outcome outcome;
    int fives = 0;
    // Walks the standings from the top, so the counter is the rank. `fives` counts the members
    // from whom the player has taken the full number of stars.
    for (int rank = 1; const auto& [who, stars] : group.standings()) {
        if (who.id == own)
            outcome = {.rank = rank, .stars = stars};
        fives += group.bestStars(own, who.id) == LeagueGroup::kMostStars;
        ++rank;
    }
    // Splits the ranks into quarters 0 to 3. In a group of eight, say, rank 2 gives 7 / 8 = 0,
    // rank 3 gives 11 / 8 = 1 and rank 8 gives 31 / 8 = 3.
    const int quarter = (4 * outcome.rank - 1) / LeagueGroup::kSize;
    // The band picks the "reward_point" column. The winner has band 1 and the rest of the first
    // quarter band 3, followed by 4, 5 and 6; band 2 is not given.
    outcome.band = outcome.rank == 1 ? 1 : 3 + quarter;
    // The first quarter moves up a grade, the last one down, and the middle stays.
    outcome.move = quarter == 0 ? 1 : quarter == 3 ? -1 : 0;

    const pugi::xml_node entry = gradeEntry(empire, grade);
    const int64_t elements = outcome.stars * number(entry, "reward_element");
    const int64_t points = number(entry, ("reward_point" + std::to_string(outcome.band)).c_str());
    outcome.goods = {
        .element1 = elements, .element2 = elements, .element3 = elements, .item = kLeaguePoints, .itemNumber = points};

    // Filed under the season that was entered, not the running one, because an unfetched round may
    // be settled after the next season has begun.
    Json::Value& season = empire["league_seasons"][std::to_string(field(empire, "e_league_id"))];
    for (const auto& [name, gain] : {std::pair<const char*, int64_t>{"points", points},
                                     {"wins", outcome.rank == 1},
                                     {"fives", fives},
                                     {"stars", outcome.stars}})
        season[name] = whole(season[name].asInt64() + gain);
    empire["league_grade"] = std::clamp(grade + outcome.move, 1, kTopGrade);
    // Marks the round as settled. `followClock` and `reward` both check this, so a round is paid
    // once, by whichever comes first.
    empire["league"]["league_reward"] = 1;
    return outcome;
}

void followClock(Empire& empire, int64_t = 0)
{
    const Schedule::Turn turn = kSeason.turn(empire);
    Json::Value& league = empire["league"];
    // The record must be brought up to date before the end of this method, since `isEntered` and
    // `settleRound` read it and not the clock.
    league["id"] = whole(empire.tree().get("league_first_season", kFirstSeason).asInt() + turn.round);
    // During the rest, phase 21 would give 21 / 3 + 1 = 8, so the round is held at 7.
    league["round"] = std::min(turn.phase / kPhasesOfRound + 1, kRounds);
    league["status"] = statusOf(turn.phase);
    league["duration"] = whole(turn.left);
    // Writes each field back as a number, so that fields never set appear in the record as 0.
    for (const char* name : {"e_league_id", "e_league_round", "e_league_grade", "league_reward"})
        league[name] = field(empire, name);

    // A reward that nobody has fetched goes into the mailbox.
    const bool over = !isEntered(empire) || statusOf(turn.phase) == kLeagueSeasonOver;
    if (over && field(empire, "e_league_id") != 0 && field(empire, "league_reward") == 0)
        postGoods(empire, kLeagueGift, settleRound(empire).goods);
}

// Checks nothing and takes no fee; `apply` does that first. It replaces the group of the previous
// round, so that round must have been settled.
void enter(Empire& empire, int64_t mate)
{
    Json::Value& league = empire["league"];
    league["e_league_id"] = league["id"];
    league["e_league_round"] = league["round"];
    // `enterLeague` may come here with a level too low for any grade, hence at least 1.
    league["e_league_grade"] = std::max(nextGrade(empire), 1);
    league["league_reward"] = 0;
    ownGroup(empire).form(mate);
    // The groups of other grades belong to one round, so they are dropped and formed anew when
    // next asked for.
    empire["league_elsewhere"] = Json::objectValue;
}

// --- Answers ---

PracticeReply entryInfo(Empire& empire, const PracticeRequest&)
{
    Json::Value data;
    data["step"] = nextGrade(empire);
    return data;
}

PracticeReply apply(Empire& empire, const PracticeRequest&)
{
    if (field(empire, "status") != kLeagueApplications || isEntered(empire))
        return PracticeReply::refuse(refusal::kChanged);
    const pugi::xml_node entry = gradeEntry(empire, nextGrade(empire));
    if (!entry)
        return PracticeReply::refuse(refusal::kLevelTooLow);
    // The fee comes last, after the other reasons to refuse, so that no refused entry has been
    // paid for.
    if (const std::string missing = empire.pay({.gold = number(entry, "gold")}); !missing.empty())
        return PracticeReply::refuse(missing);
    enter(empire, 0);
    return {};
}

PracticeReply saveFormation(Empire& empire, const PracticeRequest&)
{
    // The defence can be changed only until the fighting starts; after that the rivals' battles
    // are fought against it.
    if (!isEnteredDuring(empire, kLeagueApplications))
        return PracticeReply::refuse(refusal::kChanged);
    ownGroup(empire).saveDefence();
    return {};
}

PracticeReply viewFormation(Empire& empire, const PracticeRequest& request)
{
    LeagueGroup group = ownGroup(empire);
    if (!group.has(request.number("tid")))
        return PracticeReply::refuse(refusal::kGone);
    Json::Value data;
    data["lf_list"] = group.formation(request.number("tid"));
    return data;
}

PracticeReply viewGroup(Empire& empire, const PracticeRequest&)
{
    const LeagueGroup group = groupByNow(empire);
    Json::Value data;
    Json::Value& info = data["lg_info"];
    info["id"] = groupNumber(empire, field(empire, "e_league_grade"));
    info["att"] = LeagueGroup::kAttacks;
    info["player"] = Json::arrayValue;
    for (const auto& [who, stars] : group.standings()) {
        Json::Value& player = info["player"].append(leagueRow(who));
        // This answer names the race "r_id", so the common row's key is replaced.
        player.removeMember("race");
        player["r_id"] = who.race;
        player["id"] = whole(who.id);
        // The player has already been appended, so the size of the list is the rank, counted from
        // 1.
        player["rank"] = info["player"].size();
        player["att"] = group.attacksLeft(who.id);
        // "star" is all that this member has won, while "star2" is the best that the player has
        // won from it.
        player["star"] = stars;
        player["star2"] = group.bestStars(asRival(empire).id, who.id);
    }
    return data;
}

PracticeReply viewRecords(Empire& empire, const PracticeRequest& request)
{
    const int64_t whose = request.number("tid");
    const bool defences = request.number("mode") == 1;
    const bool isElsewhere = empire["league_elsewhere"].isMember(std::to_string(whose));
    LeagueGroup group = isElsewhere ? groupWonBy(empire, whose) : groupByNow(empire);
    // Such a group starts with the winner's attacks alone. The attacks on the winner are fought
    // when somebody first asks for them.
    if (isElsewhere && defences)
        group.attackWinner();
    Json::Value data;
    data["record_list"] = group.records(whose, defences);
    return data;
}

PracticeReply attack(Empire& empire, const PracticeRequest& request)
{
    // The rivals' battles that are due are played first and take the lower numbers; then the
    // player's own is fought.
    return isEnteredDuring(empire, kLeagueRounds) ? groupByNow(empire).attack(request)
                                                  : PracticeReply::refuse(refusal::kGone);
}

PracticeReply replay(Empire& empire, const PracticeRequest& request)
{
    // Battle 12003 belongs to the group won by 12, while battle 3 gives 0 and so the player's own
    // group.
    const int64_t battle = request.number("rid"), winner = battle / kBattlesApart;
    return (winner > 0 ? groupWonBy(empire, winner) : groupByNow(empire)).replay(battle);
}

/// The strongest empire of the grade that is neither in the player's group nor has won another.
LeagueGroup::Standing winnerElsewhere(Empire& empire, const pugi::xml_node& grade, std::set<int64_t>& winners)
{
    // Asks for as many as there are rivals, because those in the player's group or with a win
    // already are passed over. If none remains, an empty standing is returned.
    for (const Rival& who : rivalsNear(static_cast<int>(number(grade, "level_max")), rivals().size())) {
        if (ownGroup(empire).has(who.id) || !winners.insert(who.id).second)
            continue;
        LeagueGroup group = groupWonBy(empire, who.id);
        // Formed only once in a round, so that its stars, records and battle numbers stay the same
        // when the screen is opened again.
        if (!group.has(who.id))
            group.formAround(who);
        return {who, group.starsWonBy(who.id)};
    }
    return {};
}

PracticeReply winners(Empire& empire, const PracticeRequest&)
{
    if (!isEnteredDuring(empire, kLeagueRewards))
        return PracticeReply::refuse(refusal::kChanged);
    // Shared by all grades of this answer, so that no rival wins two of them.
    std::set<int64_t> winners;
    Json::Value data;
    for (const pugi::xml_node& entry : grades(empire)) {
        const int grade = static_cast<int>(number(entry, "grade"));
        const LeagueGroup::Standing best = grade == field(empire, "e_league_grade")
                                               ? groupByNow(empire).standings().front()
                                               : winnerElsewhere(empire, entry, winners);
        Json::Value& winner = data["lw_list"].append(leagueRow(best.who));
        winner["empire_id"] = whole(best.who.id);
        winner["grade"] = grade;
        winner["id"] = groupNumber(empire, grade);
        winner["star"] = best.stars;
        // The most that one member can win: full stars from each of the others.
        winner["max"] = (LeagueGroup::kSize - 1) * LeagueGroup::kMostStars;
    }
    return data;
}

PracticeReply reward(Empire& empire, const PracticeRequest&)
{
    if (!isEnteredDuring(empire, kLeagueRewards) || field(empire, "league_reward") != 0)
        return PracticeReply::refuse(refusal::kChanged);
    // `settleRound` only works out the goods and marks them as fetched; they must be handed over
    // here, as `followClock` won't post them any more.
    const Outcome outcome = settleRound(empire);
    empire.gain(outcome.goods);
    Json::Value data;
    data["step"] = outcome.rank;
    data["step2"] = outcome.band;
    data["step3"] = outcome.stars;
    data["step4"] = whole(outcome.goods.itemNumber);
    data["step5"] = whole(outcome.goods.element1);
    data["step6"] = outcome.move;
    return data;
}

// --- The hall of fame ---

void addFame(Empire& empire, Json::Value& list, int season, int places)
{
    constexpr struct {
        const char* name;
        int64_t perHundredLevels;
    } kRankings[] = {{"points", 8000}, {"wins", 11}, {"fives", 70}}, kStars{"stars", 380};
    const JsonView own = JsonView(empire.tree())("league_seasons").at(std::to_string(season));
    // The player's figures come from the stored season. A rival's are made up from its level: with
    // 8000 points per hundred levels, level 50 has at most 4000 and at least 2000. The season is
    // part of the trait's name, so each season asks for its own.
    const auto earned = [&](const auto& matter, const Rival& who) {
        if (!rival(who.id))
            return own(matter.name).number();
        const int64_t most = matter.perHundredLevels * who.level / 100;
        return who.trait(matter.name + std::to_string(season), most / 2, most);
    };
    for (int type = 1; const auto& matter : kRankings) {
        const auto score = [&](const Rival& who) { return earned(matter, who); };
        for (const Ranked& place : ranking(empire, own(matter.name).number(), score)) {
            // Stopping here relies on `ranking` listing its places in order of rank.
            if (place.rank > places)
                break;
            Json::Value& entry = list.append(leagueRow(place.who));
            entry["league_id"] = season;
            entry["type"] = type;
            entry["rank"] = place.rank;
            entry["data1"] = whole(place.score);
            entry["data2"] = whole(earned(kStars, place.who));
        }
        ++type;
    }
}

int lastFinishedSeason(Empire& empire)
{
    // The running season counts as finished during its rest; before that, the one before it is the
    // last.
    return field(empire, "id") - (field(empire, "status") == kLeagueSeasonOver ? 0 : 1);
}

PracticeReply hallOfFame(Empire& empire, const PracticeRequest&)
{
    constexpr int kPodium = 3;
    const int last = lastFinishedSeason(empire);
    Json::Value data;
    // With 8 as the last season this shows 3 to 8, with 3 it shows 1 to 3, and with 0 nothing.
    for (int season = std::max(last - kSeasonsRemembered + 1, 1); season <= last; ++season)
        addFame(empire, data["hof_list"], season, kPodium);
    return data;
}

PracticeReply seasonOfFame(Empire& empire, const PracticeRequest& request)
{
    const auto season = static_cast<int>(request.number("sid"));
    if (season < 1 || season > lastFinishedSeason(empire))
        return PracticeReply::refuse(refusal::kGone);
    Json::Value data;
    addFame(empire, data["hof_list"], season, kPlacesOfFame);
    return data;
}

const Answers kLeagueAnswers{
    {"A06002", entryInfo}, {"A06003", apply},       {"A06004", saveFormation}, {"A06005", viewFormation},
    {"A06006", viewGroup}, {"A06007", viewRecords}, {"A06008", attack},        {"A06009", winners},
    {"A06010", reward},    {"A06013", hallOfFame},  {"A06014", seasonOfFame},  {"A06015", replay},
};
const FeatureHooks kLeagueHooks("league", {.passTime = followClock});
} // namespace

void skipLeagueTo(Empire& empire, LeagueStatus status)
{
    int phase = kSeason.turn(empire).phase;
    // The search begins at the running phase, so a status that already holds is found at once. It
    // wraps after phase 21: from the rest, the next applications are phase 0.
    while (statusOf(phase) != status)
        phase = (phase + 1) % (kRounds * kPhasesOfRound + 1);
    kSeason.skipTo(empire, phase);
    followClock(empire);
}

void forgetPastSeasons(Empire& empire)
{
    // `followClock` adds the clock's round to this, so the running season gets the id 1. In round
    // 3 the stored number is -2, and -2 + 3 = 1.
    empire["league_first_season"] = whole(1 - kSeason.turn(empire).round);
    followClock(empire);
}

void enterLeague(Empire& empire, int64_t mate)
{
    // The skip also refreshes the league record, from which `enter` copies the season and the
    // round.
    skipLeagueTo(empire, kLeagueApplications);
    enter(empire, mate);
}
