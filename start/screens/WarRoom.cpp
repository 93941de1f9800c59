/*
 * Registers the ways into the war room, for an adventure, a race war, a league, a drill and a raid
 * boss, and on through the battle to its results. An order names the opponent and the kind of war,
 * and enterRoom opens the room with it and makes the presses. The league needs the practice empire
 * entered and moved to its rounds first, and the race war needs a scene of its own beneath. The
 * result ways are the same entry with the start and skip buttons pressed first.
 */
#include "core/Session.h"
#include "engine/scene/Director.h"
#include "engine/services/Http.h"
#include "practice/shared/Rivals.h"
#include "practice/world/League.h"
#include "start/screens/WaysIn.h"
#include "warroom/WarRoomApi.h"

namespace
{
WarOrder orderOf(int type)
{
    constexpr int kOwnRaid = 1, kOpponentLevel = 30;
    // Takes the first rival near level 30, so the list must not be empty. The id, level and name
    // in the order all come from this one rival and so fit together.
    const Rival opponent = rivalsNear(kOpponentLevel, 1, 2).front();
    WarOrder order{.type = type, .targetId = opponent.id, .raidId = kOwnRaid};
    order.breakRun = {.bid = 1, .grade = 1, .sid = 1, .stageCount = 1};
    order.league["level"] = opponent.level;
    // Escaped because a name can hold characters that would break up a query.
    order.league["name"] = escapeQuery(opponent.name);
    return order;
}

void enterRoom(int type, const Presses& presses)
{
    if (type == kWarLeague)
        prepareEmpire([](Empire& empire) {
            // The empire enters the league against the opponent that orderOf gives for this type,
            // the same call that makes the room's order below. Entering comes before skipping, as
            // there are no rounds to move to without a league.
            enterLeague(empire, orderOf(kWarLeague).targetId);
            skipLeagueTo(empire, kLeagueRounds);
        });
    if (type != kWarOfRaces) {
        openWarRoom(orderOf(type));
        // Returns here for the other wars, so that what follows is for the race war alone.
        return pressInTurn(presses);
    }
    // The room of the race war covers a scene, and its battle replaces that: it must not be the hub's.
    director().push(Scene::holding(create<Node>()));
    inNextScene([=] {
        WarOrder order = orderOf(type);
        // On leaving, the scene pushed above is popped again. The callback is tied to the session
        // and not to a scene, since the battle replaces the scene it was made in.
        order.left = {&session(), [] { director().pop(); }};
        openWarRoom(order);
        pressInTurn(presses);
    });
}

void leaveOneShipEach(Empire& empire)
{
    // By reference, so the fleets of the empire itself change. Empty slots are null and stay so,
    // as writing a number would turn them into fleets.
    for (Json::Value& fleet : empire["fleets"]["slots"])
        if (!fleet.isNull())
            fleet["number"] = 1;
}

/// Attacks, skips the replay, and goes on through the results.
void enterResults(int type, Presses presses)
{
    // The caller's presses come after the replay: with points given, the chain is mButtonWarStart,
    // mButtonSkip and then the back button of the points popup.
    presses.insert(presses.begin(), {"mButtonWarStart", "mButtonSkip"});
    enterRoom(type, presses);
}
} // namespace

static const AtStart kWarRoomWays([] {
    const std::string points = "VeskWarResultPointPopup/mBackButton";
    registerWayIn("VeskWarSituationRoom", [] { enterRoom(kWarAdventure, {}); });
    registerWayIn("VeskWarSituationRoom-race", [] { enterRoom(kWarOfRaces, {}); });
    registerWayIn("VeskWarSituationRoom-league", [] { enterRoom(kWarLeague, {}); });
    registerWayIn("VeskFleetSelect", [] { enterRoom(kWarAdventure, {"onButtonFleetChangeClicked"}); });
    registerWayIn("VeskFleetSelectOne", [] {
        enterRoom(kWarAdventure, {"onButtonFleetChangeClicked", "mSlot1/mBackButton", "mSort2"});
    });
    registerWayIn("VeskFormationSelect", [] { enterRoom(kWarAdventure, {"onButtonFormationChangeClicked"}); });
    registerWayIn("VeskWarSituationRoomMakeAllPopup", [] { enterRoom(kWarAdventure, {"mButtonMakeAll"}); });
    registerWayIn("VeskFleetInfoPopup", [] { enterRoom(kWarAdventure, {"mSlot0/mBackButton"}); });
    registerWayIn("VeskWarTip", [] { enterRoom(kWarAdventure, {"mButtonWarStart"}); });
    registerWayIn("VeskWarResultPointPopup", [] { enterResults(kWarOfRaces, {}); });
    registerWayIn("VeskWarResultRewardPopup", [=] { enterResults(kWarOfRaces, {points}); });
    // The drill presses nothing after the replay, where the race war first has to leave the points
    // popup.
    registerWayIn("VeskWarResultRewardPopup-drill", [] { enterResults(kWarDrill, {}); });
    registerWayIn("VeskWarResultPointPopup-raid", [] { enterResults(kWarRaidBoss, {}); });
    registerWayIn("VeskWarResultRewardPopup-defeat", [=] {
        // The fleets are cut down before the room is opened, so that the battle is fought with one
        // ship in each and lost.
        prepareEmpire(leaveOneShipEach);
        enterResults(kWarOfRaces, {points});
    });
    registerWayIn("VeskWarResultDamagePopup", [=] {
        // Goes one popup further than the reward: the points are left, then the reward is
        // confirmed.
        enterResults(kWarOfRaces, {points, "VeskWarResultRewardPopup/mButtonConfirm"});
    });
});
