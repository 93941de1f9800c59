#include "engine/scene/Director.h"
#include "missing/Missing.h"
#include "warroom/WarRoomNeighbours.h"

void features::returnToRaceWar(int)
{
    notThereYet();
    director().pop();
}
