// The three means that keep the player from touching the screen while something is under way. They share the one
// switch of all touches.

#include "core/Tags.h"
#include "core/VeskCommon.h"
#include "engine/controls/Touches.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Progress.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "engine/time/Action.h"
#include "kv/KvTween.h"

namespace
{
constexpr int kSpinnerTag = 25;
constexpr int kBarPlaceTag = 1, kBarTag = 2, kCaptionBoxTag = 998, kCaptionTag = 999;
constexpr float kPressBlock = 0.35f;

bool isOnScene(const Node* node)
{
    return node && runningScene() && node->parent() == runningScene();
}
} // namespace

void VeskCommon::loadCommonPopup()
{
    waitingNode = readLayout("ccb/VeskWait");
    if (waitingNode)
        waitingNode->setTag(tags::kWaiting);

    loadingBar = readLayout("ccb/VeskLoadingBar");
    Node* place = loadingBar ? loadingBar->childByTag(kBarPlaceTag) : nullptr;
    if (!place)
        return;
    auto* bar = create<Progress>(create<Sprite>("img/bg/loading_body_n.png"), Progress::Kind::Bar);
    bar->setMidpoint({0, 0});
    bar->setChangeRate({1, 0});
    bar->setAnchor(0.5f, 0.5f);
    bar->setPosition(place->position());
    bar->setBlend(Blend::Additive);
    loadingBar->addChild(bar, 0, kBarTag);
}

void VeskCommon::showBlocker(Node* blocker)
{
    touches().setEnabled(false);
    addPopup(blocker);
    mainScheduler().everyFrame(Callback<float>(this, &VeskCommon::watchBlockers));
}

void VeskCommon::hideBlocker(Node* blocker)
{
    blocker->removeFromParent(false);
    watchBlockers(0);
}

/// What leaves with its scene counts as hidden, so nobody would hide it and switch touches on again.
void VeskCommon::watchBlockers(float)
{
    for (Node* blocker : {waitingNode.get(), loadingBar.get()})
        if (blocker && !isOnScene(blocker))
            blocker->removeFromParent(false);
    if (hasWaiting() || hasLoadingBar())
        return;
    mainScheduler().cancel(Callback<float>(this, &VeskCommon::watchBlockers));
    if (!mainScheduler().isScheduled(Callback<float>(this, &VeskCommon::enableTouch))) // or a press still blocks them
        enableTouch();
}

void VeskCommon::showWaiting(int x, int y, float scale, bool showSpinner)
{
    if (!waitingNode || !runningScene())
        return;
    if (Node* spinner = waitingNode->childByTag(kSpinnerTag))
        spinner->setVisible(showSpinner);
    waitingNode->setScale(scale);
    if (hasWaiting())
        return;
    waitingNode->setPosition(static_cast<float>(x), static_cast<float>(y));
    showBlocker(waitingNode);
    if (!mainScheduler().isScheduled(Callback<float>(this, &VeskCommon::enableTouch)))
        disableTouchForAWhile(); // a silent press that sends something rests like any other
}

void VeskCommon::hideWaiting(float)
{
    mainScheduler().cancel(Callback<float>(this, &VeskCommon::hideWaiting)); // it would hide the next one's
    if (hasWaiting())
        hideBlocker(waitingNode);
}

void VeskCommon::showWaitingTimer(float seconds)
{
    showWaiting();
    mainScheduler().once(Callback<float>(this, &VeskCommon::hideWaiting), seconds);
}

bool VeskCommon::hasWaiting() const
{
    return isOnScene(waitingNode);
}

void VeskCommon::showLoadingBar()
{
    if (!loadingBar || hasLoadingBar() || !runningScene())
        return;
    showBlocker(loadingBar);
    if (Node* caption = loadingBar->childByTag(kCaptionBoxTag))
        caption->setVisible(false);
    if (Node* place = loadingBar->childByTag(kBarPlaceTag)) {
        place->setOpacity(0);
        place->run(act::fadeTo(0.3f, 255));
    }
    loadingBar->setScale(3);
    KvTween::ZoomTo(loadingBar, 1, 0, 0.3f);
}

void VeskCommon::hideLoadingBar()
{
    if (!hasLoadingBar())
        return;
    loadingBar->stopAllActions();
    if (Node* caption = loadingBar->childByTag(kCaptionBoxTag))
        caption->setVisible(false);
    if (Node* place = loadingBar->childByTag(kBarPlaceTag))
        place->stopAllActions();
    hideBlocker(loadingBar);
}

bool VeskCommon::hasLoadingBar() const
{
    return isOnScene(loadingBar);
}

void VeskCommon::setLoadingBarText(const std::string& text)
{
    Node* box = loadingBar ? loadingBar->childByTag(kCaptionBoxTag) : nullptr;
    if (!box)
        return;
    box->setVisible(true);
    if (auto* caption = box->childByTag<Label>(kCaptionTag))
        caption->setText(text);
}

void VeskCommon::setLoadingBarPercent(float percent)
{
    if (auto* bar = loadingBar ? loadingBar->childByTag<Progress>(kBarTag) : nullptr)
        bar->setPercent(percent);
}

void VeskCommon::disableTouchForAWhile(float seconds)
{
    touches().setEnabled(false);
    mainScheduler().once(Callback<float>(this, &VeskCommon::enableTouch), seconds > 0 ? seconds : kPressBlock);
}

void VeskCommon::enableTouch(float)
{
    mainScheduler().cancel(Callback<float>(this, &VeskCommon::enableTouch));
    if (!hasWaiting() && !hasLoadingBar())
        touches().setEnabled(true);
}

void VeskCommon::releaseAfterAWhile(Object* object)
{
    mReleaseLater.emplace_back(object);
    mainScheduler().once(Callback<float>(this, &VeskCommon::releaseTarget), 0.01f);
}

void VeskCommon::releaseTarget(float)
{
    mReleaseLater.clear();
}
