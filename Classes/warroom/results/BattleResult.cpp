/*
 * Turns the stored result code into display texts and takes the player out of a battle. The result
 * popups pass leaveBattle() the kind they got from runningWarKind(), and its `back` value picks
 * the way out: a state request, a new scene, or a map refresh before the running scene is popped.
 */
#include "warroom/results/BattleResult.h"

#include "conquest/ConquestRun.h"
#include "core/Openers.h"
#include "core/Session.h"
#include "data/Terms.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/Director.h"
#include "racewar/WarStatus.h"
#include "warprocess/WarNeeds.h"
#include "warroom/WarRoomNeeds.h"

std::string BattleResult::text(const std::string& family) const
{
    // Code 3 gives "win103" and code 12 gives "win112", while a loss appends its code as it is.
    const std::string key = family + (!won() ? "lose" : code < 10 ? "win10" : "win1") + std::to_string(code);
    return term(Terms::hasTerm(key) ? key : family + (won() ? "win101" : "lose101"));
}

const WarKind& runningWarKind()
{
    return warKind(runningScene() ? runningScene()->tag() : Node::kNoTag);
}

/// The page that lies below shows the state that it finds in the store.
static void leaveForPursuit()
{
    // One callback serves both outcomes of the request, so the scene is popped even when the state
    // could not be had.
    const Callback<> leave{&session(), [] { director().pop(); }};
    conquest::requestState(leave, {.otherwise = leave});
}

void leaveBattle(const WarKind& kind)
{
    textures().dropUnused();
    switch (kind.back) {
    case WarKind::Back::Pursuit:
        return leaveForPursuit();
    case WarKind::Back::WarFront:
        // If the war scene cannot be put in place, control falls through to the plain pop below.
        if (replaceWithFeatureScene(
                "VeskWarScene",
                {.mode = racewar::regionAtWar() ? racewar::kOnRegionAtWar : racewar::kOnMap, .fetchesFirst = true}))
            return;
        break;
    case WarKind::Back::AreaMap:
        features::refreshAreaMapOnReturn();
        break;
    case WarKind::Back::BreakMap:
        features::refreshBreakMapOnReturn();
        break;
    case WarKind::Back::Opener:
        break;
    }
    director().pop();
}
