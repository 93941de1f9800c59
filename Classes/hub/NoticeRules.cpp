/*
 * Answers what the hub should show now: badges, the event strip, and the packages its banner may
 * draw from. The badge and strip rules only read, so they can be asked in any order and as often
 * as needed. The package rules walk the market's XML through one shared helper that appends every
 * code a test accepts to a single list. That list is limited, so earlier passes have first claim
 * on the room.
 */
#include "hub/NoticeRules.h"

#include "core/Offers.h"
#include "core/OwnEmpire.h"
#include "data/DataMarket.h"
#include "data/Terms.h"
#include "engine/services/Settings.h"
#include "league/LeagueState.h"
#include "racewar/WarStatus.h"

namespace
{
constexpr int kLevelPackages = 303, kStarterPackages = 501, kSpecialPackages = 701, kAnyShelf = -1;
constexpr size_t kMostCandidates = 100;

bool isOneOf(int value, std::initializer_list<int> values)
{
    return std::ranges::find(values, value) != values.end();
}

template <class Fits> void addPackages(std::vector<int>& codes, int shelfId, Fits fits)
{
    for (const pugi::xml_node& shelf : DataMarket::getDataMarketRootData().children("iteminfo")) {
        if (shelfId != kAnyShelf && numberOf(shelf, "id") != shelfId)
            continue;
        // Room is checked before the test, so once the list is full all later passes add nothing.
        // Duplicates are not filtered out.
        for (const pugi::xml_node& package : shelf.child("subitems").children("subitem"))
            if (const int code = numberOf(package, "code"); codes.size() < kMostCandidates && fits(package, code))
                codes.push_back(code);
    }
}

void addEventPackage(std::vector<int>& codes, const JsonView& offer)
{
    // An offer whose time is not after the server's looks for code 0 and so brings in no package
    // with a positive code. A live one is looked for on every shelf.
    const int offered = offer("time").number() > store("info.time").number() ? offer("code").integer() : 0;
    addPackages(codes, kAnyShelf, [&](const pugi::xml_node&, int code) { return code == offered; });
}
} // namespace

int notice::serverDay()
{
    // The cast drops the fraction: 172799 seconds are still day 1, 172800 begin day 2.
    return static_cast<int>(store("info.time").number() / 86400);
}

std::string notice::marketVisitKey()
{
    return settingOfEmpire("LastUpdateLDShop");
}

// --- Badges ---

bool notice::areMissionsOpen()
{
    constexpr int kLastOfTutorial = 1122;
    const int id = store("info.tutorial_mission.id").integer();
    // With id 1121 missions are closed, with 1122 they open once the tutorial no longer runs, and
    // with 0 or 1123 they are open in any state.
    return id < 1 || id > kLastOfTutorial || (id == kLastOfTutorial && tutorialState() != TutorialState::Running);
}

bool notice::isTutorialMissionOn()
{
    // A completed mission still counts as on, since its popup has yet to be shown.
    return tutorialState() != TutorialState::None;
}

bool notice::needsBeginnerHint()
{
    return ownLevel() <= 10 && store("info.tutorial_mission").empty();
}

bool notice::hasMarketNews()
{
    return settings().number(marketVisitKey()) < serverDay() && !isTutorialMissionOn();
}

notice::League notice::league(int minLevel)
{
    if (ownLevel() < minLevel)
        return {};
    const LeagueState league;
    switch (league.status) {
    case LeagueState::kApplications:
        // While applications run, the notice calls those who have not entered; during the rounds
        // it is for those who have.
        return {"status_league_ready", !league.isEntered()};
    case LeagueState::kRounds:
        return {"status_league_progress", league.isEntered()};
    case LeagueState::kRewards:
        return {"status_league_end", league.isEntered() && !store("league.league_reward").flag()};
    default:
        return {};
    }
}

// --- The event strip ---

bool notice::isReviewDue()
{
    return isOneOf(ownLevel(), {15, 30, 45, 60, 75, 90}) && settings().number(kReviewKey) < kReviewRevision;
}

notice::VersusEvent notice::versusEvent()
{
    const JsonView event = store("C01200.vsevent");
    switch (event("status").integer()) {
    case 1:
        return {1, event("side").integer() == 0};
    case 2:
        return {2, Terms::hasVSEventScoreReward(), event("fever").integer() == 1};
    case 3:
        return {3, Terms::hasVSEventTRankReward() || Terms::hasVSEventSRankReward() || Terms::hasVSEventScoreReward()};
    default:
        return {};
    }
}

// --- The package banner ---

std::vector<int> notice::packageCandidates()
{
    using Package = const pugi::xml_node&;
    std::vector<int> codes;
    addPackages(codes, kLevelPackages, [&](Package package, int code) {
        return numberOf(package, "beginner") == 1 && offers().isValidLevelPackage(package) &&
               !offers().isCrystalPackBought(code);
    });
    addPackages(codes, kStarterPackages, [&](Package, int code) { return !offers().isStarterPackBought(code); });
    for (const char* key : {"event_pkg", "event_pkg2"}) {
        if (!store(key).isList())
            addEventPackage(codes, store(key));
        else
            for (const JsonView offer : store(key))
                addEventPackage(codes, offer);
    }
    const int special = store("special.code").integer();
    // The special code skips the validity test, so a beginner package already bought can come back
    // through it. One that passed the first pass and is also special stands in the list twice.
    addPackages(codes, kLevelPackages, [&](Package package, int code) {
        return (numberOf(package, "beginner") == 0 && offers().isValidLevelPackage(package)) || code == special;
    });
    addPackages(codes, kSpecialPackages, [&](Package, int code) { return code == special; });
    return codes;
}
