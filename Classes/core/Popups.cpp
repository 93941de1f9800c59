// Popups are children of the running scene, known by their tags; the back key closes them in the order of the tags.

#include "bases/Popup.h"
#include "core/Tags.h"
#include "core/VeskCommon.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "engine/services/Log.h"
#include "kv/Popup1Full.h"
#include "kv/Popup2Full.h"
#include "kv/Popup3Full.h"

namespace
{
constexpr int kTronPartTag = 25, kTitleInfoTag = 122;

bool isScenarioGuide(int tag)
{
    return tag == 96 || tag == 98 || tag == 100;
}

std::string orTerm(const std::string& text, const char* key)
{
    return text.empty() ? term(key) : text;
}

const char* layoutOf(const Popup2Options& options)
{
    if (options.exter)
        return "ccb/hero/VeskExter2Popup";
    if (options.sixResources)
        return "ccb/Popup2Full_6";
    if (!options.title.empty())
        return options.timeText.empty() ? "ccb/Popup2Full_title" : "ccb/Popup2Full_title_time";
    if (options.materialRows < 1)
        return "ccb/Popup2Full";
    return options.tag == kTronPartTag ? "ccb/Popup2Full_TronPart" : "ccb/Popup2Full_LD";
}
} // namespace

void VeskCommon::addModalPopup(VeskModalLayer* popup, Node* parent)
{
    addPopup(popup, parent);
}

void VeskCommon::addPopup(Node* popup, Node* parent)
{
    if (!parent)
        parent = runningScene();
    if (!popup || !parent)
        return;
    const int tag = popup->tag();
    const bool endsRepeatBattle = tag == tags::kError || tag == tags::kOffer;
    const bool goesBeneath = autoWarOn && !endsRepeatBattle && tag != tags::kRepeatBattle && tag != tags::kWaiting;
    if (goesBeneath)
        hideAutoWarOverlay();
    if (endsRepeatBattle)
        stopAutoWar();
    parent->addChild(popup);
    if (goesBeneath)
        showAutoWarOverlay();
}

Node* VeskCommon::getPopup(int tag) const
{
    return runningScene() ? runningScene()->childByTag(tag) : nullptr;
}

bool VeskCommon::hasPopupExceptTag(int except) const
{
    if (!runningScene() || hasWaiting())
        return false;
    for (const Ref<Node>& child : runningScene()->children())
        if (child->tag() >= tags::kFirstPopup && child->tag() <= tags::kLastPopup && child->tag() != except)
            return true;
    return false;
}

void VeskCommon::closePopup(int tag)
{
    const Ref<Node> popup = tag != 0 && !hasWaiting() ? getPopup(tag) : nullptr;
    if (!popup)
        return;
    if (auto* guide = dynamic_cast<Layer*>(popup.get()); guide && isScenarioGuide(tag)) {
        guide->touchBegan(nullptr);
    } else if (auto* own = dynamic_cast<Popup*>(popup.get())) {
        own->backKeyPressed();
    } else if (popup->listensToTimelines() && popup->timelines() && popup->timelines()->has("disappear")) {
        popup->timelineEnded("disappear");
    } else {
        popup->removeFromParent();
    }
}

bool VeskCommon::closePopupSeq(bool)
{
    if (hasWaiting() || closeDelayActive || hasLoadingBar() || !runningScene())
        return false;
    removeTooltip();
    if (auto* speech = dynamic_cast<Layer*>(getPopup(tags::kTutorialSpeech))) {
        setClosePopupDelay(1);
        speech->touchBegan(nullptr);
        return false;
    }
    if (auto* guide = dynamic_cast<Layer*>(getPopup(tags::kStory))) {
        setClosePopupDelay(0.5f);
        guide->touchBegan(nullptr);
        return false;
    }
    if (hasPopup(kTitleInfoTag)) {
        closePopup(kTitleInfoTag);
        return false;
    }

    Node* lowest = nullptr;
    for (const Ref<Node>& child : runningScene()->children())
        if (child->tag() > tags::kFirstPopup && child->tag() < tags::kLastPopup &&
            (!lowest || child->tag() < lowest->tag()))
            lowest = child;
    if (!lowest)
        return true;
    if (lowest->timelines() && lowest->timelines()->running() == "disappear")
        traceLine("popup %d is closing already", lowest->tag());
    else if (!lowest->isVisible())
        traceLine("%d popup is invisible", lowest->tag());
    else
        closePopup(lowest->tag());
    return false;
}

void VeskCommon::setClosePopupDelay(float seconds)
{
    closeDelayActive = true;
    mainScheduler().once(Callback<float>(this, &VeskCommon::closePopupDelay), seconds);
}

void VeskCommon::closePopupDelay(float)
{
    closeDelayActive = false;
}

bool VeskCommon::showServerErrorPopup()
{
    constexpr int kOpen = 1;
    if (Terms::getSettingServerInfo("enter", serverId).number() == kOpen)
        return false;
    commonErrorPopup1("347");
    return true;
}

// --- The generic dialogs ---

Popup1Full* commonPopup1(const std::string& body, const std::string& buttonText, Node* parent, int tag)
{
    auto* dialog = readLayout<Popup1Full>("ccb/Popup1Full", runningScene());
    if (!dialog)
        return nullptr;
    dialog->setTag(tag == -1 ? Popup1Full::kTag : tag);
    common().addModalPopup(dialog, parent);
    dialog->setBodyText(body);
    dialog->setButton0Text(orTerm(buttonText, "button_confirm"));
    return dialog;
}

Popup1Full* commonErrorPopup1(const std::string& code)
{
    return commonPopup1(errorText(code), "", nullptr, tags::kError);
}

Popup2Full* commonPopup2(const Popup2Options& options)
{
    auto* dialog = readLayout<Popup2Full>(layoutOf(options), options.owner);
    if (!dialog)
        return nullptr;
    dialog->setTag(options.tag == -1 ? Popup2Full::kTag : options.tag);
    common().addModalPopup(dialog);
    dialog->setBodyTitle(options.title);
    dialog->setTimeNum(options.timeText);
    dialog->setBodyText(options.body);
    dialog->setButton0Text(orTerm(options.button0, "button_confirm"));
    dialog->setButton1Text(orTerm(options.button1, "button_cancel"));
    return dialog;
}

Popup3Full* commonPopup3(const Popup3Options& options)
{
    const char* layout = options.exter          ? "ccb/hero/VeskExter3Popup"
                         : options.sixResources ? "ccb/Popup3Full_6"
                                                : "ccb/Popup3Full";
    auto* dialog = readLayout<Popup3Full>(layout, options.owner);
    if (!dialog)
        return nullptr;
    dialog->setTag(options.tag == -1 ? Popup3Full::kTag : options.tag);
    common().addModalPopup(dialog);
    dialog->setBodyText(options.body);
    dialog->setButton0Text(orTerm(options.button0, "button_confirm"));
    dialog->setButton1Text(orTerm(options.button1, "button_cancel"));
    dialog->setButton2Text(orTerm(options.button2, "button_cancel"));
    return dialog;
}
