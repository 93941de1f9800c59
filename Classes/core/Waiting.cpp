// The three means that keep the player from touching the screen while something is under way. They share the one
// switch of all touches.

#include "core/Waiting.h"

#include "core/Countdown.h"
#include "core/Format.h"
#include "core/LoadingBar.h"
#include "core/Popups.h"
#include "core/Shared.h"
#include "core/Tags.h"
#include "engine/controls/Touches.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Progress.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "engine/scene/ResizeRules.h"
#include "engine/time/Action.h"

namespace
{
constexpr int kSpinnerTag = 25;
constexpr int kBarPlaceTag = 1, kBarTag = 2, kCaptionBoxTag = 998, kCaptionTag = 999;
constexpr float kPressBlock = 0.35f;

// Only a direct child of the running scene counts as shown, so an indicator left on an earlier
// scene reads as hidden.
bool isOnScene(const Node* node)
{
    return node && runningScene() && node->parent() == runningScene();
}
} // namespace

Waiting& waiting()
{
    return shared<Waiting>();
}

Waiting::Waiting() = default;
Waiting::~Waiting() = default;

Node* Waiting::indicator() const
{
    return waitingNode;
}

void Waiting::loadCommonPopup()
{
    // Both indicators are read once and held here; showing and hiding only attach and detach them.
    // Until they are loaded, the calls that show them do nothing.
    waitingNode = readLayout("ccb/VeskWait");
    if (waitingNode)
        waitingNode->setTag(tags::kWaiting);

    loadingBar = readLayout("ccb/VeskLoadingBar");
    Node* place = loadingBar ? loadingBar->childByTag(kBarPlaceTag) : nullptr;
    if (place)
        addLoadingBar(place, kBarTag);
}

void Waiting::startBlocking()
{
    touches().setEnabled(false);
    // The watch runs until watchBlockers finds neither indicator on the scene and cancels it.
    mainScheduler().everyFrame(Callback<float>(this, &Waiting::watchBlockers));
}

void Waiting::hideBlocker(Node* blocker)
{
    blocker->removeFromParent(false);
    // Checked at once, so touches need not wait for the next frame. If the other indicator is
    // still shown, they stay off.
    watchBlockers(0);
}

/// An indicator that leaves with its scene counts as hidden, so nobody would hide it and switch touches on again.
void Waiting::watchBlockers(float)
{
    // Detaches an indicator that still hangs on another scene, so that it can be added to the
    // running one later.
    for (Node* blocker : {waitingNode.get(), loadingBar.get()})
        if (blocker && !isOnScene(blocker))
            blocker->removeFromParent(false);
    if (hasWaiting() || hasLoadingBar())
        return;
    mainScheduler().cancel(Callback<float>(this, &Waiting::watchBlockers));
    if (!mainScheduler().isScheduled(Callback<float>(this, &Waiting::enableTouch))) // or a press still blocks them
        enableTouch();
}

void Waiting::showWaiting(int x, int y, float scale, bool showSpinner)
{
    if (!waitingNode || !runningScene())
        return;
    if (Node* spinner = waitingNode->childByTag(kSpinnerTag))
        spinner->setVisible(showSpinner);
    waitingNode->setScale(scale);
    // Spinner and scale are already set at this point, so a call while the indicator is shown
    // changes its look but not its place.
    if (hasWaiting())
        return;
    waitingNode->setPosition(static_cast<float>(x), static_cast<float>(y));
    refit(*waitingNode, windowSize());
    runningScene()->addChild(waitingNode); // over whatever lies over the scene
    startBlocking();
    if (!mainScheduler().isScheduled(Callback<float>(this, &Waiting::enableTouch)))
        disableTouchForAWhile(); // a silent press that sends something rests like any other
}

void Waiting::hideWaiting(float)
{
    mainScheduler().cancel(Callback<float>(this, &Waiting::hideWaiting)); // it would hide the next one's
    if (hasWaiting())
        hideBlocker(waitingNode);
}

void Waiting::showWaitingTimer(float seconds)
{
    showWaiting();
    // If the indicator was already shown, this timer applies to it as well.
    mainScheduler().once(Callback<float>(this, &Waiting::hideWaiting), seconds);
}

bool Waiting::hasWaiting() const
{
    return isOnScene(waitingNode);
}

void Waiting::showLoadingBar()
{
    if (!loadingBar || hasLoadingBar() || !runningScene())
        return;
    popups().addPopup(loadingBar);
    startBlocking();
    if (Node* caption = loadingBar->childByTag(kCaptionBoxTag))
        caption->setVisible(false);
    if (Node* place = loadingBar->childByTag(kBarPlaceTag)) {
        place->setOpacity(0);
        place->run(act::fadeTo(0.3f, 255));
    }
    // Starts at three times its size and shrinks to normal in the same 0.3 seconds in which the
    // bar's place fades in.
    loadingBar->setScale(3);
    loadingBar->run(act::ease(act::scaleTo(0.3f, 1), act::Curve::ExponentialOut));
}

void Waiting::hideLoadingBar()
{
    if (!hasLoadingBar())
        return;
    // The same nodes are shown again next time, so an unfinished fade or scaling must not carry
    // over.
    loadingBar->stopAllActions();
    if (Node* caption = loadingBar->childByTag(kCaptionBoxTag))
        caption->setVisible(false);
    if (Node* place = loadingBar->childByTag(kBarPlaceTag))
        place->stopAllActions();
    hideBlocker(loadingBar);
}

bool Waiting::hasLoadingBar() const
{
    return isOnScene(loadingBar);
}

void Waiting::setLoadingBarText(const std::string& text)
{
    Node* box = loadingBar ? loadingBar->childByTag(kCaptionBoxTag) : nullptr;
    if (!box)
        return;
    // showLoadingBar hides this box, so a text has to be set after that call to be seen.
    box->setVisible(true);
    if (auto* caption = box->childByTag<Label>(kCaptionTag))
        caption->setText(text);
}

void Waiting::setLoadingBarPercent(float percent)
{
    if (auto* bar = loadingBar ? loadingBar->childByTag<Progress>(kBarTag) : nullptr)
        bar->setPercent(percent);
}

void Waiting::disableTouchForAWhile(float seconds)
{
    touches().setEnabled(false);
    // Zero or less means the usual time: 0 blocks for 0.35 seconds, 2 for 2 seconds.
    mainScheduler().once(Callback<float>(this, &Waiting::enableTouch), seconds > 0 ? seconds : kPressBlock);
}

void Waiting::enableTouch(float)
{
    mainScheduler().cancel(Callback<float>(this, &Waiting::enableTouch));
    // The end of a press block does not free touches while an indicator is shown; watchBlockers
    // does that once the indicator is gone. In turn, watchBlockers leaves them off while a press
    // block is pending, so the later of the two switches them on.
    if (!hasWaiting() && !hasLoadingBar())
        touches().setEnabled(true);
}

void Waiting::releaseAfterAWhile(Object* object)
{
    mReleaseLater.emplace_back(object);
    // Several objects can wait together; one run of releaseTarget clears the whole list.
    mainScheduler().once(Callback<float>(this, &Waiting::releaseTarget), 0.01f);
}

void Waiting::releaseTarget(float)
{
    mReleaseLater.clear();
}

// --- A button that rests while its label counts ---

void Waiting::startWaitTime(Label* label, Button* button, int seconds)
{
    setTimeLblAndBtn(label, button);
    if (label)
        label->setVisible(true);
    if (button)
        button->setEnabled(false);
    // The countdown is created at the first use and started again for later ones. It reports to
    // showWaitTime, which ends the rest.
    if (!mWaitTime)
        mWaitTime = create<Countdown>();
    mWaitTime->start(seconds, {this, &Waiting::showWaitTime});
}

void Waiting::setTimeLblAndBtn(Label* label, Button* button)
{
    waitLabel = label;
    waitButton = button;
}

void Waiting::showWaitTime(int seconds)
{
    if (waitLabel) {
        waitLabel->setText(time_format(seconds));
        // At 0 the text is still written, but the label is hidden.
        waitLabel->setVisible(seconds > 0);
    }
    if (seconds > 0)
        return;
    if (waitButton)
        waitButton->setEnabled(true);
    // Both are forgotten once the time is up, so a further report changes neither the label nor
    // the button.
    setTimeLblAndBtn(nullptr, nullptr);
}
