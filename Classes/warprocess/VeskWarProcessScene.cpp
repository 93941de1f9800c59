/*
 * Hosts the replay of a stored battle. The battle's type is kept as the scene's tag, and on entry
 * the replay screen is built and handed that tag with the opener's wishes. Static calls reach the
 * screen through the running scene and do nothing when another kind of scene runs.
 */
#include "warprocess/VeskWarProcessScene.h"

#include "core/Openers.h"
#include "core/Popups.h"
#include "core/RepeatBattle.h"
#include "core/Stage.h"
#include "core/VeskModalLayer.h"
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
    // A scene is entered again when one pushed over it is popped; a screen that still exists is
    // then kept, so its replay is not set a second time.
    if (!mScreen && (mScreen = readLayout<VeskWarProcess>("ccb/VeskWarProcess2", this))) {
        mScreen->setReplay(tag(), mReplay);
        addChild(mScreen);
    }
    if (!mScreen) // nothing to see; the damage report knows the way out of every kind of battle
        showFeaturePopup("ccb/VeskWarResultDamagePopup", this);
    repeatBattle().resumeAutoWar();
}

void VeskWarProcessScene::onExit()
{
    repeatBattle().pauseAutoWar();
    Scene::onExit();
}
