// The sign-in state's dealings with the title: finding it, and going back to it.

#include "bridge/VeskModuleManager.h"
#include "core/Session.h"
#include "core/Stage.h"
#include "engine/drawing/Texture.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "hub/VeskGameMain.h"
#include "kv/KvUICore.h"
#include "startup/VeskLoading.h"
#include "title/VeskTitle.h"

namespace
{
/// Nothing of the game that was played stays on the stack.
void startOver(Scene* scene)
{
    KvUICore::clear(VeskGameMain::kView);
    stage().mainTop = nullptr;
    HttpGet::getInstance()->forgetOwed(); // the next empire may be another
    director().popToRoot();
    if (Scene* old = runningScene())
        old->removeAllChildren();
    director().replace(scene);
}
} // namespace

VeskTitle* VeskModuleManager::getTitleLayer() const
{
    return runningScene() ? runningScene()->childByTag<VeskTitle>(VeskTitle::kTag) : nullptr;
}

void VeskModuleManager::moduleYsdkLoginComplete()
{
    if (VeskTitle* title = getTitleLayer())
        title->signIn().loginWith(SignInProvider::Ysdk);
}

void VeskModuleManager::moduleQsdkLoginComplete()
{
    if (VeskTitle* title = getTitleLayer())
        title->signIn().loginWith(SignInProvider::Qsdk);
}

void VeskModuleManager::goTitle(float)
{
    mainScheduler().cancel(Callback<float>(this, &VeskModuleManager::goTitle));
    // Loading leads there by itself; before its end the title would have no texts and tables.
    if (!session().loadingFinished)
        return;
    mGoogleSignedOut = mAmazonSignedOut = false;
    // The next login asks the login server for the links again.
    setGoogleLinkedID("");
    setAmazonLinkedID("");
    setDmmLinkedID("");
    if (Node* title = readLayout("ccb/VeskTitle"))
        startOver(Scene::holding(title));
}

void VeskModuleManager::goLoading()
{
    frames().clear();
    mGoogleSignedOut = mAmazonSignedOut = false;
    setGoogleLinkedID("");
    setAmazonLinkedID("");
    startOver(VeskLoading::scene());
}
