#include "mailbox/VeskMailBoxScene.h"

#include "core/Features.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

void VeskMailBoxScene::bind(Binder& layout)
{
    layout.member("mVeskMainTop", mVeskMainTop);
    layout.member("mTabView", mTabView);
}

bool VeskMailBoxScene::init()
{
    constexpr int kTag = 213; // by it the tab view knows that the back key leads home
    setTag(kTag);
    Node* root = readLayout("ccb/VeskMailBox", this);
    if (!root || !mTabView)
        return false;
    addChild(root);
    mTabView->addTab(term("sub_present"), readLayout<Layer>("ccb/VeskInfoReceive"));
    return true;
}

void VeskMailBoxScene::onEnter()
{
    Scene::onEnter();
    features::adoptTopBar(mVeskMainTop);
}
