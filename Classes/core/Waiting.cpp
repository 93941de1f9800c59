// The three means that keep the player from touching the screen while something is under way. They share the one
// switch of all touches.

#include "core/VeskCommon.h"
#include "engine/Action.h"
#include "engine/Director.h"
#include "engine/Label.h"
#include "engine/Layout.h"
#include "engine/Progress.h"
#include "engine/Touches.h"

namespace
{
constexpr int kWaitingTag = 16, kSpinnerTag = 25;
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
        waitingNode->setTag(kWaitingTag);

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

void VeskCommon::showWaiting(int x, int y, float scale, bool showSpinner)
{
    if (!waitingNode || !runningScene())
        return;
    if (Node* spinner = waitingNode->childByTag(kSpinnerTag))
        spinner->setVisible(showSpinner);
    waitingNode->setScale(scale);
    if (hasWaiting())
        return;
    touches().setEnabled(false);
    waitingNode->setPosition(static_cast<float>(x), static_cast<float>(y));
    addPopup(waitingNode);
}

void VeskCommon::hideWaiting(float)
{
    if (!hasWaiting())
        return;
    touches().setEnabled(true);
    waitingNode->removeFromParent(false);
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
    touches().setEnabled(false);
    addPopup(loadingBar);
    if (Node* caption = loadingBar->childByTag(kCaptionBoxTag))
        caption->setVisible(false);
    if (Node* place = loadingBar->childByTag(kBarPlaceTag)) {
        place->setOpacity(0);
        place->run(act::fadeTo(0.3f, 255));
    }
    loadingBar->setScale(3);
    loadingBar->run(act::ease(act::scaleTo(0.3f, 1), act::Curve::ExponentialOut));
}

void VeskCommon::hideLoadingBar()
{
    if (!hasLoadingBar())
        return;
    touches().setEnabled(true);
    loadingBar->stopAllActions();
    if (Node* caption = loadingBar->childByTag(kCaptionBoxTag))
        caption->setVisible(false);
    if (Node* place = loadingBar->childByTag(kBarPlaceTag))
        place->stopAllActions();
    loadingBar->removeFromParent(false);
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
