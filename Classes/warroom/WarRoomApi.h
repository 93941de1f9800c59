#pragma once

#include "engine/objects/Callback.h"
#include "warprocess/WarKind.h"

/// A mode's wishes for the war room. The room loads the fleets, attacks, and gives way to the replay and its results.
///
/// | type          | hands over                         | after the damage report                               |
/// |---------------|------------------------------------|-------------------------------------------------------|
/// | kWarAdventure | `repeatable`                       | `features::refreshAreaMapOnReturn`, the opener again  |
/// | kWarRaidBoss  | `raidId`, `targetId` (the finder)  | the same; the mailbox when the boss is finished       |
/// | kWarOfRaces   | `targetId`, `left`                 | a new "VeskWarScene" replaces the opener              |
/// | kWarDrill     | `targetId`                         | the opener again                                      |
/// | kWarConquest  | (`RepeatBattle::conquestSelection`)| the opener again, with a fresh "C07700" in the store  |
/// | kWarBreak     | `breakRun`                         | `features::refreshBreakMapOnReturn`, the opener again |
/// | kWarLeague    | `targetId`, `league`               | the league has a result popup of its own              |
struct WarOrder {
    int type = kWarAdventure;
    int64_t targetId = -1;
    int raidId = -1;
    /// A point of the campaign can be fought again and again only once it has been cleared.
    bool repeatable = true;
    WarReplay::BreakRun breakRun{};
    /// The opponent's record.
    Json::Value league{};
    /// The player has gone back without a battle.
    Callback<> left{};
};

/// Pushes the war room in a scene of its own. That of the race war lies over the running scene instead: it moves the
/// scene's first child aside and takes its tag and top bar, and going back restores all three. False when none opens.
bool openWarRoom(const WarOrder& order);

// The results of the battle under "C07100", by the running scene's tag. Each leads on to the next by itself.

/// Tells who won, and the points. A sweep starts here, in a scene tagged `kWarBreakSweep`, with "C07806" in the store.
void showWarResultPoint();
/// The spoils and both sides' losses; the items are those of the campaign's card pick, 0 for none.
void showWarResultReward(int pickedItem = 0, int secondPickedItem = 0);
/// The losses and experience of each fleet; it leaves the battle's scene.
void showWarResultDamage();
