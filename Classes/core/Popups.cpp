// Popups are children of the running scene, known by their tags; the back key closes them in the order of the tags.

#include "core/Popups.h"

#include "core/Dialogs.h"
#include "core/RepeatBattle.h"
#include "core/Session.h"
#include "core/Shared.h"
#include "core/Tags.h"
#include "core/Tooltips.h"
#include "core/VeskModalLayer.h"
#include "core/Waiting.h"
#include "data/Terms.h"
#include "engine/scene/Director.h"
#include "engine/scene/ResizeRules.h"
#include "engine/services/Log.h"

Popups& popups()
{
    return shared<Popups>();
}

void Popups::addModalPopup(VeskModalLayer* popup, Node* parent)
{
    addPopup(popup, parent);
}

void Popups::addPopup(Node* popup, Node* parent)
{
    // Without a parent of its own the popup goes to the running scene, the only place where
    // getPopup() and front() look by default.
    if (!parent)
        parent = runningScene();
    if (!popup || !parent)
        return;
    refit(*popup, windowSize()); // one that was kept may have missed the window's new size
    repeatBattle().pauseAutoWar();
    parent->addChild(popup);
    repeatBattle().resumeAutoWar(); // over the popup
}

Node* Popups::getPopup(int tag) const
{
    return runningScene() ? runningScene()->childByTag(tag) : nullptr;
}

// Counts both ends of the tag range, which front() leaves out. While something is being waited
// for, the answer is false even with popups open.
bool Popups::hasPopupExceptTag(int except) const
{
    if (!runningScene() || waiting().hasWaiting())
        return false;
    for (const Ref<Node>& child : runningScene()->children())
        if (child->tag() >= tags::kFirstPopup && child->tag() <= tags::kLastPopup && child->tag() != except)
            return true;
    return false;
}

void Popups::closePopup(int tag)
{
    // Tag 0 closes nothing, and neither does a call during waiting.
    if (Node* popup = tag != 0 && !waiting().hasWaiting() ? getPopup(tag) : nullptr)
        pressBackKey(popup);
}

void Popups::pressBackKey(Node* popup)
{
    // Handling the key may take the popup off the scene while its own method is still running, so
    // it is held until the end.
    const Ref<Node> held = popup;
    if (auto* own = dynamic_cast<HearsBackKey*>(popup))
        own->backKeyPressed();
    else
        popup->removeFromParent();
}

// Picks the lowest tag strictly inside the popup range. Of equal tags the later child wins because
// of the <=: with children tagged 5, 2 and 2 above the first popup's tag, the last one is
// returned.
Node* Popups::front(const Node* scene) const
{
    Node* lowest = nullptr;
    if (scene)
        for (const Ref<Node>& child : scene->children())
            if (child->tag() > tags::kFirstPopup && child->tag() < tags::kLastPopup &&
                (!lowest || child->tag() <= lowest->tag()))
                lowest = child;
    return lowest;
}

bool Popups::closeFront()
{
    // True means that the press is used up: during waiting, loading or the delay after an earlier
    // press, nothing closes and the screen doesn't get the key either.
    if (waiting().hasWaiting() || closeDelayActive || waiting().hasLoadingBar() || !runningScene())
        return true;
    tooltips().removeTooltip();
    // The tutorial's speech and the story take the key as a touch. The delay is set first, so that
    // further presses are swallowed for 1 second here and for half a second below.
    if (auto* speech = dynamic_cast<Layer*>(getPopup(tags::kTutorialSpeech))) {
        setClosePopupDelay(1);
        speech->touchBegan(nullptr);
        return true;
    }
    if (auto* guide = dynamic_cast<Layer*>(getPopup(tags::kStory))) {
        setClosePopupDelay(0.5f);
        guide->touchBegan(nullptr);
        return true;
    }
    // Goes before the others, whatever their tags.
    if (hasPopup(tags::VeskTitleInfoPopup)) {
        closePopup(tags::VeskTitleInfoPopup);
        return true;
    }

    Node* lowest = front();
    if (!lowest)
        return false;
    // The press counts as used even when close() leaves the popup alone, so it doesn't reach the
    // screen beneath.
    close(lowest);
    return true;
}

void Popups::close(Node* popup)
{
    if (!popup || !popup->isRunning())
        return;
    // Pressing again during "disappear" would handle the same closing twice, so this only leaves a
    // trace, as it does for a hidden popup.
    if (popup->timelines() && popup->timelines()->running() == "disappear")
        traceLine("popup %d is closing already", popup->tag());
    else if (!popup->isVisible())
        traceLine("%d popup is invisible", popup->tag());
    else
        pressBackKey(popup);
}

void Popups::setClosePopupDelay(float seconds)
{
    closeDelayActive = true;
    // closeFront() swallows presses until this single call clears the flag.
    mainScheduler().once(Callback<float>(this, &Popups::closePopupDelay), seconds);
}

void Popups::closePopupDelay(float)
{
    closeDelayActive = false;
}

bool Popups::showServerErrorPopup()
{
    constexpr int kOpen = 1;
    // Any number other than 1 counts as closed.
    if (Terms::getSettingServerInfo("enter", session().serverId).number() == kOpen)
        return false;
    commonErrorPopup1("347");
    return true;
}
