/*
 * Creates the tables as needed and reads their files one after another.
 */
#include "data/GameData.h"

#include "data/DataArmor.h"
#include "data/DataDevice.h"
#include "data/DataEngine.h"
#include "data/DataFormation.h"
#include "data/DataHeroLevel.h"
#include "data/DataItem.h"
#include "data/DataLeader.h"
#include "data/DataMarket.h"
#include "data/DataOdd.h"
#include "data/DataResearch.h"
#include "data/DataShip.h"
#include "data/DataShipType.h"
#include "data/DataSkill.h"
#include "data/DataStat.h"
#include "data/DataSystem.h"
#include "data/DataTrain.h"
#include "data/DataWeapon.h"
#include "data/Terms.h"

// The fold runs in the order of the list and drops each result, so a table that fails doesn't stop
// those after it.
template <class... Tables> static void loadTables()
{
    (Tables::getInstance()->init(), ...);
}

void loadGameData()
{
    // DataResearch also reads its file on creation; later calls rely on the init here.
    loadTables<Terms, DataShipType, DataShip, DataWeapon, DataArmor, DataEngine, DataDevice, DataFormation, DataMarket,
               DataItem, DataSkill, DataTrain, DataHeroLevel, DataLeader, DataSystem, DataStat, DataOdd,
               DataResearch>();
}
