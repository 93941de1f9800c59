#include "fleet/VeskFleetScene.h"

#include "core/Features.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "fleet/list/VeskFleetOwn.h"
#include "warroom/VeskWarSituationRoom.h"

VeskFleetScene::VeskFleetScene(bool onFormation) : mOnFormation(onFormation)
{
    setTag(kWarFormationTab);
}

VeskFleetScene::~VeskFleetScene() = default;

bool VeskFleetScene::init()
{
    constexpr int kTutorialScreen = 400, kFormationGuide = 409;
    mList = readLayout<VeskFleetOwn>("ccb/VeskFleetOwn");
    mRoom = readLayout<VeskWarSituationRoom>("ccb/VeskWarSituationRoom");
    if (!readFrame("ccb/VeskFleet") || !mList || !mRoom)
        return false;
    mList->onRebuilt = {this, &VeskFleetScene::listChanged};
    mRoom->onFleetsChanged = {this, &VeskFleetScene::formationChanged};
    setText(mTabView->mTabSubTitle, term("main_fleet"));
    mTabView->addTab(term("sub_fleet_own"), mList);
    mTabView->addTab(term("sub_fleet_formation"), mRoom);
    features::tagForTutorial(mTabView->getTabButton(1), kTutorialScreen, kFormationGuide, -1);
    if (mOnFormation)
        mTabView->onTab2Clicked();
    return true;
}

void VeskFleetScene::listChanged()
{
    // Without the number of slots the room would leave a new one out of its next order.
    for (const std::string part : {".fleet_list", kBoughtSlots, kPricedOn})
        setStore(mRoom->record() + part, store(kFleetList + part).json());
    if (mRoom->isRunning()) // else it asks by itself when it is first shown
        mRoom->updateFleetInfo();
}

void VeskFleetScene::formationChanged()
{
    if (!mList->isLoaded()) // it asks by itself when it is first shown
        return;
    for (const std::string part : {".fleet_list", kPricedOn})
        setStore(kFleetList + part, store(mRoom->record() + part).json());
    mList->createFleetList();
    mTabView->goTabMain(0);
}
