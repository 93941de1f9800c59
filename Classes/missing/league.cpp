/*
 * Logs the league result and gives 1 as the lowest level.
 */
#include "hub/HubFeatures.h"
#include "missing/Missing.h"
#include "warprocess/WarNeighbours.h"

void features::setLeagueWarResult(Node*, const Json::Value&, bool)
{
    notThereYet();
}

// clang-format off
int features::leagueMinLevel() { return 1; }
