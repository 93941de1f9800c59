/*
 * Logs each call and answers with nothing: an empty level, no popup, no card pick.
 */
#include "missing/Missing.h"
#include "warroom/WarRoomNeighbours.h"

std::string features::exploreEnemyLevel()
{
    return notThereYet(), "";
}

void features::refreshAreaMapOnReturn()
{
    notThereYet();
}

Node* features::makeRaidDetectPopup(int)
{
    return notThereYet(), nullptr;
}

bool features::showCardPick()
{
    return notThereYet(), false;
}
