#include "store/inventory/VeskInventoryScene.h"

#include "core/Features.h"
#include "core/VeskCommon.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

void VeskInventoryScene::bind(Binder& layout)
{
    layout.member("mVeskMainTop", mVeskMainTop);
    layout.member("mTabView", mTabView);
}

bool VeskInventoryScene::init()
{
    Node* root = readLayout("ccb/VeskInventory", this);
    if (!root || !mTabView)
        return false;
    addChild(root);
    mTabView->addTab(term("sub_myitem"), readLayout<Layer>("ccb/VeskMarketMyItem"));
    return true;
}

void VeskInventoryScene::onEnter()
{
    Scene::onEnter();
    features::adoptTopBar(mVeskMainTop);
}
