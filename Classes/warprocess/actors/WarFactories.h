#pragma once

#include "warprocess/timeline/WarRecord.h"

class Node;
class VeskWarEntityActor;
class VeskWarEntityFleet;
class VeskWarEntityHero;
class VeskWarProcessOne;

// All that takes part in a battle is made here, for the entity manager and its war container.

/// A fleet's facts beyond its entry in the record, from the replay screen.
struct WarFleetOrigin {
    int side = 0;
    int race = 0;
    int heroImage = 0; // of the hero in its slot, 0 without one
    int listIndex = 0; // in its side's list
    bool raidBoss = false;
};

/// A fleet, or a raid's monster, that starts where `slot` stands and is drawn in it. It has its look, but neither its
/// ships nor a place in the manager yet.
VeskWarEntityFleet* cookNewFleetEntity(const WarFleetEntry& entry, VeskWarProcessOne* slot,
                                       const WarFleetOrigin& origin);
/// Added to the manager under the name of its side and slot.
VeskWarEntityHero* cookNewHeroEntity(int side, int slot, Node* heroSlot);

/// Sets the record on the war clock: adds every shot, skill and effect to the manager, tells fleets and heroes what
/// befalls them, and gives the manager its rounds and its duration. Fleets and heroes must have been added before.
/// `centre` is what skills aim at that hit no fleet. `openingBuffsWait`: each buff of the opening turn has the camera
/// and starts when the one before has ended.
void parseWarStepData(const WarRecord& record, VeskWarEntityActor* centre, bool openingBuffsWait);
