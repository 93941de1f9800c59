#include "data/Terms.h"
#include "hub/HubFeatures.h"
#include "missing/Missing.h"
#include "warprocess/WarNeighbours.h"

std::string features::exploreEnemyName()
{
    return notThereYet(), term("war_pirates");
}
std::optional<int> features::breakStageRace()
{
    return notThereYet(), std::nullopt;
}
void features::refreshBreakMapOnReturn()
{
    notThereYet();
}
void features::setAdventureStep(int)
{
    notThereYet();
}
bool features::exploreEventAllowsBackKey(Node*)
{
    return notThereYet(), true;
}
