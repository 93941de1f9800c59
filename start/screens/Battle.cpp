/*
 * Opens the battle scene for each kind of war by first asking the practice server for a real
 * record. A table names the requests of each kind; goIntoBattle sends them one after another, each
 * from the handler of the reply before, and openReplay shows the result. The names are registered
 * at the start of the program, but nothing is sent until one is opened.
 */
#include "core/HttpGet.h"
#include "core/RepeatBattle.h"
#include "core/Session.h"
#include "engine/scene/Director.h"
#include "practice/shared/Rivals.h"
#include "practice/world/League.h"
#include "start/screens/WaysIn.h"
#include "warprocess/VeskWarProcessScene.h"
#include "warprocess/screen/VeskWarTestScene.h"

namespace
{
// One call to the server; most need arguments, but those that don't can leave them out.
struct Request {
    std::string id, endpoint;
    std::vector<Argument> arguments{};
};

/// The war room's requests for a kind of battle; the last reply is the record.
struct WayIntoBattle {
    const char* name;
    WarType type;
    std::vector<Request> requests;
};

// The table is built at the first call and then kept. It has to stay static, because the
// registered ways and the reply handlers hold references into it.
const std::vector<WayIntoBattle>& waysIntoBattle()
{
    const Request formation{"A05021", "/_content/formation_info.php"};
    const Argument target{"tid", rivals().front().id}, weaker{"tid", rivalsNear(30, 1)[0].id};
    static const std::vector<WayIntoBattle> kWays = {
        {"VeskWarProcess",
         kWarOfRaces,
         {{"A07000", "/_content/war_info2.php", {target}}, {"A07102", "/_content/war_process.php"}}},
        {"VeskWarProcess-adventure", kWarAdventure, {formation, {"A17002", "/_content/adventure_end.php"}}},
        {"VeskWarProcess-race",
         kWarOfRaces,
         {{"A07000", "/_content/war_info2.php", {weaker}},
          {"A07100", "/_content/war_process.php", {weaker, {"tpid", -1}}}}},
        {"VeskWarProcess-drill",
         kWarDrill,
         {{"A16038", "/_content/friend_drill_info.php", {target}}, {"A16039", "/_content/friend_drill.php", {target}}}},
        {"VeskWarProcess-raid",
         kWarRaidBoss,
         {formation, {"A16042", "/_content/raid_attack.php", {{"rid", 1}, {"tid", 1001}}}}},
        {"VeskWarProcess-conquest", kWarConquest, {formation, {"A07703", "/_content/conquer_attack.php"}}},
        {"VeskWarProcess-break",
         kWarBreak,
         {formation, {"A07803", "/_content/break_attack.php", {{"bid", 1}, {"grade", 1}, {"sid", 3}, {"nid", 0}}}}},
        {"VeskWarProcess-league",
         kWarLeague,
         {formation,
          {"A06005", "/_content/league_formation_view.php", {target}},
          {"A06008", "/_content/league_attack.php", {target}}}},
        {"VeskWarProcess-league-replay",
         kWarLeagueReplay,
         {{"A06015", "/_content/view_replay.php", {{"lid", 1}, {"rid", 1}}}}},
    };
    return kWays;
}

// Fills in what the battle scene expects from the screens before it, whichever the type. The break
// run has the same bid, grade and sid as the A07803 request above.
void openReplay(WarType type)
{
    WarReplay replay{.breakRun = {.bid = 1, .grade = 1, .sid = 3, .stageCount = 3}};
    replay.league["level"] = 26;
    replay.league["name"] = "Ashen%20Crown";
    repeatBattle().conquestSelection = 1;
    director().push(create<VeskWarProcessScene>(type, replay));
}

// Sends the request at this step and goes on to the next when its reply arrives, so it returns
// before the battle opens.
void goIntoBattle(const WayIntoBattle& way, size_t step)
{
    // The league's requests need an empire that has entered and played its rounds, so this is done
    // once, before the first of them.
    if (step == 0 && (way.type == kWarLeague || way.type == kWarLeagueReplay))
        prepareEmpire([](Empire& empire) {
            enterLeague(empire, rivals().front().id);
            skipLeagueTo(empire, kLeagueRounds);
        });
    const Request& request = way.requests[step];
    const ReplyHandler arrived(&session(), [&way, &request, step](const Reply& reply) {
        // A reply carries its request's number behind a C: A07000 is answered by C07000. Any other
        // reply, such as a refusal, ends the chain without a battle.
        if (!reply.is("C" + request.id.substr(1)))
            return;
        reply.keep();
        if (step + 1 < way.requests.size())
            return goIntoBattle(way, step + 1);
        // Each kind's record arrives under its own id; it is also kept under this one, so that all
        // kinds leave it in the same place.
        reply.keepAs("C07100");
        openReplay(way.type);
    });
    HttpGet::getInstance()->send(request.id, gameAddress(request.endpoint, request.arguments), arrived);
}
} // namespace

static const AtStart kBattleWays([] {
    for (const WayIntoBattle& way : waysIntoBattle())
        registerWayIn(way.name, [&way] { goIntoBattle(way, 0); });
    // Uses the first entry of the table, so a new order there would change which battle is paused.
    registerWayIn("VeskWarProcess-paused", [] {
        goIntoBattle(waysIntoBattle().front(), 0);
        pressInTurn({"mButtonPause"});
    });
    registerWayIn("VeskWarTest", [] { director().push(create<VeskWarTestScene>()); });
});
