/*
 * Registers itself as the stage's main scene on construction, through which VeskGameMain::current
 * finds the hub, and reads the hub's layout in init.
 */
#include "hub/VeskMainScene.h"

#include "core/Stage.h"
#include "core/Tags.h"
#include "engine/layouts/Layout.h"
#include "hub/VeskGameMain.h"
#include "hub/VeskMainTop.h"

VeskMainScene::VeskMainScene()
{
    setTag(tags::kHub);
    stage().mainScene = this;
}

VeskMainScene::~VeskMainScene() = default;

bool VeskMainScene::init()
{
    mGameMain = readLayout<VeskGameMain>("ccb/VeskGameMain3", this);
    if (mGameMain)
        addChild(mGameMain);
    return true;
}

void VeskMainScene::bind(Binder& layout)
{
    BIND(layout, mVeskMainTop);
}

void VeskMainScene::onEnter()
{
    stage().afterChangeScene();
    Scene::onEnter();
    // Set again on each entry, since adoptTopBar may have put another bar here meanwhile.
    stage().mainTop = mVeskMainTop;
    if (mVeskMainTop)
        mVeskMainTop->updateData();
}

void VeskMainScene::onExit()
{
    stage().beforeChangeScene();
    Scene::onExit();
}
