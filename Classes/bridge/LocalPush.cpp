/*
 * Works out when the player should be called back and hands the delays to the Java layer.
 * initPush() needs a session and the player's info in the store; it then takes a time from each
 * getter and a matching text. Getters give milliseconds, and registerPush() drops what isn't above
 * zero, so a getter says "nothing to announce" with 0.
 */
#include "bridge/LocalPush.h"

#include "core/Calendar.h"
#include "core/Chance.h"
#include "core/Session.h"
#include "core/Store.h"
#include "core/StoredClock.h"
#include "core/VeskPlatformModule.h"
#include "data/Terms.h"
#include "engine/services/Log.h"
#include "engine/services/Settings.h"
#include "league/LeagueState.h"
#include "platform/JavaLayer.h"

#include <algorithm>
#include <cstdlib>

namespace
{
enum PushId { kActionPoints = 1, kExpedition = 2, kRaceWar = 3, kLeague = 4 };

constexpr int64_t kSecond = 1000, kMinute = 60 * kSecond;

/// The server's numbers are taken as 32 bits, so that no product of theirs overflows.
int64_t stored(const char* path)
{
    return store(path).integer();
}

/// Null when the league has nothing to announce.
const char* leagueNews()
{
    // The news depends on the stage of the league: its start and end concern only those who have
    // entered, and the call to get ready only those whose entry round is below the limit.
    const LeagueState league;
    if (!league.isOpenToPlayer())
        return nullptr;
    switch (league.status) {
    case LeagueState::kApplications:
        return league.isEntered() ? "msg_push_league_start" : nullptr;
    case LeagueState::kRounds:
        return league.isEntered() ? "msg_push_league_end" : nullptr;
    case LeagueState::kRewards:
        return league.entryRound < setting("max_league_round") ? "msg_push_league_ready" : nullptr;
    default:
        return nullptr;
    }
}
} // namespace

void initPush()
{
    if (!Session::isInitialized())
        return traceLine("initPush : VeskCommon is not initialized");
    if (store("info").empty())
        return traceLine("initPush : there is no VeskCommon::mInfo");

    // Before the getters, which take their times from the store.
    StoredClock::catchUp();
    registerPush(term("msg_push_ap"), getAPPushTime(), kActionPoints);
    // Texts exist for races 1 and 2 only. The number ends the key, as in msg_push_war_race1 or
    // msg_push_war_start_2.
    if (const int race = platformModule().getRaceType(); race == 1 || race == 2) {
        const std::string key = stored("info.rws.status") != 0 ? "msg_push_war_race" : "msg_push_war_start_";
        registerPush(term(key + std::to_string(race)), getWarPushTime(), kRaceWar);
    }
    if (const char* news = leagueNews())
        registerPush(term(news), getLeaguePushTime(), kLeague);
    registerPush(term("msg_push_expedition_end"), getExpeditionPushTime(), kExpedition);
}

void registerPush(const std::string& text, int64_t delayMs, int id)
{
    // A time that has run out is negative: it would ring at once, for something that is over.
    if (delayMs > 0 && settings().text("option_notification") != "0")
        java().call("javaRegisterPush", {std::to_string(delayMs) + "/" + text, id});
}

// Counts one minute for each missing point: 95 of 100 gives 5 minutes, or 300000. Points above the
// maximum give 0, and so no notification.
int64_t getAPPushTime()
{
    return std::max<int64_t>(stored("info.resource.ap.max") - stored("info.resource.ap.cur"), 0) * kMinute;
}

int64_t getWarPushTime()
{
    return stored("info.rws.time") * kSecond;
}

int64_t getLeaguePushTime()
{
    return stored("league.duration") * kSecond;
}

// Both times are in seconds, and an expedition that is already over gives 0.
int64_t getExpeditionPushTime()
{
    if (stored("ntf.planet") != 1)
        return 0;
    return std::max<int64_t>(calendar().getExpeditionEndTime() - stored("info.time"), 0) * kSecond;
}

// Rings 5 minutes ahead on server types 0 and 2, and 120 minutes ahead on others. With the war 600
// seconds away that is 300000 on the former, and 0 on the latter, where the moment has passed.
int64_t getWarReminderPushTime()
{
    const bool quickServer = session().serverType == 0 || session().serverType == 2;
    return std::max<int64_t>(getWarPushTime() - (quickServer ? 5 : 120) * kMinute, 0);
}

std::string getWarReminderText()
{
    return term(format("msg_push_ready%d_race%d", choice(3) + 1, platformModule().getRaceType()));
}
