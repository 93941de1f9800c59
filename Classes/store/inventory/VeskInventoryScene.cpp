/*
 * Builds the inventory scene with a single tab for the owned items; init fails if the frame cannot
 * be read.
 */
#include "store/inventory/VeskInventoryScene.h"

#include "data/Terms.h"
#include "engine/layouts/Layout.h"

bool VeskInventoryScene::init()
{
    if (!readFrame("ccb/VeskInventory"))
        return false;
    mTabView->addTab(term("sub_myitem"), readLayout<Layer>("ccb/VeskMarketMyItem"));
    return true;
}
