#include "warprocess/VeskWarProcessScene.h"

#include "core/RepeatBattle.h"
#include "core/Stage.h"
#include "engine/layouts/Layout.h"
#include "warprocess/screen/VeskWarProcess.h"

VeskWarProcessScene::VeskWarProcessScene(int warType, WarReplay replay) : mReplay(std::move(replay))
{
    setTag(warType);
}

VeskWarProcess* VeskWarProcessScene::runningScreen()
{
    const auto* scene = dynamic_cast<VeskWarProcessScene*>(runningScene());
    return scene ? scene->mScreen.get() : nullptr;
}

void VeskWarProcessScene::setCardPopupExit(const Callback<>& exit)
{
    if (VeskWarProcess* screen = runningScreen())
        screen->setCardPopupExit(exit);
}

void VeskWarProcessScene::onEnter()
{
    Scene::onEnter();
    stage().mainTop = nullptr;
    if (!mScreen && (mScreen = readLayout<VeskWarProcess>("ccb/VeskWarProcess2", this))) {
        mScreen->setReplay(tag(), mReplay);
        addChild(mScreen);
    }
    repeatBattle().resumeAutoWar();
}

void VeskWarProcessScene::onExit()
{
    repeatBattle().pauseAutoWar();
    Scene::onExit();
}
