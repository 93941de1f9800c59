/*
 * Shows a page of the guide's text over the scene and turns touches into calls of
 * tutorial().advanceTutorialMission. Entering fills the fixed texts and starts two schedules: one
 * fits the frame to the text and moves the layout away from the arrow, the other keeps the bubble
 * above its siblings. Popups come in two kinds, children of the bubble and ranked siblings above
 * it, and both take precedence over turning the page. The delegator hears kShown and kGone as the
 * bubble enters and leaves.
 */
#include "mission/VeskTutorialMissionMent.h"

#include "bases/Popup.h"
#include "core/OwnEmpire.h"
#include "core/Store.h"
#include "core/Tags.h"
#include "core/Waiting.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "kv/KvUIComp.h"
#include "kv/KvUICore.h"
#include "mission/VeskTutorialMission.h"

#include <algorithm>
#include <array>
#include <climits>

namespace
{
constexpr int kView = 1700;

/// The timeline that the layout enters with.
constexpr const char* kUsual = "appear";

/// Popups that stay above the bubble, from below.
constexpr int kRanks = 5;

/// -1 for what the bubble covers.
int rankOf(const Node* node)
{
    // The rank is also the index into reorderZOrder's array, so a new case needs a value below
    // kRanks.
    switch (node->tag()) {
    case tags::VeskHeroRecruitPointPopup:
        return 0;
    case tags::VeskDailyBonusExtPopup:
        return 1;
    case tags::VeskDailyOpenEventPopup:
        return 2;
    case tags::VeskAnnouncement5:
        return 3;
    case tags::kError:
    case tags::kOffer:
        return 4;
    default:
        return -1;
    }
}
} // namespace

VeskTutorialMissionMent::VeskTutorialMissionMent()
{
    setTouchPriority(INT_MIN + 1);
    setSwallowsTouches(true);
    setTouchEnabled(true);
}

void VeskTutorialMissionMent::bind(Binder& layout)
{
    BIND(layout, mMessageLabel, mGuideMent, mHeroName, mGuideNode, mMessageFrame, mSpeaker, mBehindSpeaker,
         mBehindSpeech);
}

void VeskTutorialMissionMent::setEventDelegator(KvUIComp* decoration)
{
    // The hub can hand it over only once there is a bubble: the first one is showing by then.
    const bool comesLate = decoration && decoration != mDelegator && isRunning();
    // Stored only after comesLate is worked out, since that compares with the old delegator. A
    // repeated call with the same one therefore sends no second kShown.
    mDelegator = decoration;
    if (comesLate)
        decoration->delagateEvent(kShown);
}

KvUIComp* VeskTutorialMissionMent::getEventDelegator() const
{
    return mDelegator;
}

void VeskTutorialMissionMent::onEnter()
{
    Layer::onEnter();
    // The layout starts over with this timeline on entering, so the remembered name must match or
    // arrange() would skip a needed change.
    mArrangement = kUsual;
    waiting().enableTouch();
    mMessageLabel->setText(term("popup_message"));
    mSpeaker->setImage(Terms::getOperatorBigPath(ownRace(), 0));
    KvUICore::cook(kView, this);
    if (mDelegator)
        mDelegator->delagateEvent(kShown);
    schedule(&VeskTutorialMissionMent::reorderZOrder, 1);
    schedule(&VeskTutorialMissionMent::onUpdate);
}

void VeskTutorialMissionMent::onExit()
{
    if (mDelegator)
        mDelegator->delagateEvent(kGone);
    unscheduleAll();
    KvUICore::leave(kView, this);
    Layer::onExit();
}

void VeskTutorialMissionMent::setGuideMentNode(const pugi::xml_node& scene)
{
    mGuideMent->setText(scene.child_value("ment"));
    mHeroName->setText(scene.child_value("name"));
    KvUICore::adjust(kView);
    arrange();
}

void VeskTutorialMissionMent::arrange()
{
    // Without an arrow neither place counts as hiding it, and the usual arrangement is chosen. The
    // speaker is tested first: an arrow behind both speaker and speech gives "aside".
    const Node* arrow = tutorial().getTutorialMissionArrow();
    const auto hides = [arrow](const Node* place) {
        const Size size = place->contentSize();
        return arrow && Rect{0, 0, size.width, size.height}.contains(place->toLocal(arrow->toWorld({})));
    };
    const char* wanted = hides(mBehindSpeaker) ? "aside" : hides(mBehindSpeech) ? "above" : kUsual;
    // The timeline runs only when the name changes, so repeated calls don't restart it.
    if (std::exchange(mArrangement, wanted) != wanted)
        timelines()->run(wanted);
}

void VeskTutorialMissionMent::onUpdate(float)
{
    // Once moved aside or above, the bubble stays there until the next page calls arrange()
    // itself.
    if (mArrangement == kUsual) // a list may bring the arrow to where the speech lies
        arrange();
    const float margin = mGuideMent->parent()->contentSize().height - mGuideMent->position().y;
    // The frame closes 70% of the gap at each update: with 300 wanted, a height of 200 becomes
    // 270, then 291.
    const float wanted = mGuideMent->contentSize().height + 1.9f * margin;
    const Size size = mMessageFrame->contentSize();
    mMessageFrame->setContentSize({size.width, size.height + 0.7f * (wanted - size.height)});
}

bool VeskTutorialMissionMent::touchBegan(Touch* touch)
{
    // A popup on the bubble comes first: the back key goes to the last one added to the list, and
    // a touch is declined with false.
    if (const auto own = popups(); !own.empty()) {
        if (auto* popup = touch ? nullptr : dynamic_cast<Popup*>(own.back().get()))
            popup->backKeyPressed();
        return false;
    }
    if (touch && liesBeneathPopup()) {
        reorderZOrder();
        return false;
    }
    // While the guide node is hidden the touch is still claimed, but no page turns.
    if (mGuideNode->isVisible())
        tutorial().advanceTutorialMission(this);
    return true;
}

// --- Popups on it and above it ---

void VeskTutorialMissionMent::reorderZOrder(float)
{
    if (!isVisible() || !parent())
        return;
    // Ranked popups are left out of the search for the top; counted, they would push the bubble
    // above themselves. With the bubble at 5 and another sibling at 7, the bubble gets 8, and
    // popups of rank 2 and 4 get 9 and 10.
    std::array<Node*, kRanks> above{};
    int top = z();
    for (const Ref<Node>& child : parent()->children()) {
        if (const int rank = rankOf(child); rank >= 0)
            above[rank] = child;
        else if (child != this && child->z() >= top)
            top = child->z() + 1;
    }
    setZ(top);
    for (Node* popup : above)
        if (popup)
            popup->setZ(++top);
}

bool VeskTutorialMissionMent::liesBeneathPopup() const
{
    return parent() && std::ranges::any_of(parent()->children(), [](const Ref<Node>& node) {
               return rankOf(node) >= 0 && node->isVisible();
           });
}

std::vector<Ref<VeskModalLayer>> VeskTutorialMissionMent::popups() const
{
    // A list of its own, so callers can remove the popups from children() while they loop over it.
    std::vector<Ref<VeskModalLayer>> found;
    for (const Ref<Node>& child : children())
        if (auto* popup = dynamic_cast<VeskModalLayer*>(child.get()))
            found.emplace_back(popup);
    return found;
}

void VeskTutorialMissionMent::addChild(Node* child, int z, int tag)
{
    Layer::addChild(child, z, tag);
    // A popup switches off its parent's touches, and this parent was what shielded the scene: so it takes the scene's
    // too.
    auto* popup = dynamic_cast<VeskModalLayer*>(child);
    if (!popup || !parent())
        return;
    // Ranked siblings are skipped because they lie above the bubble and must keep their touches.
    for (const Ref<Node>& other : parent()->children())
        if (other != this && rankOf(other) < 0)
            popup->addToSavedTouchesRecursive(other);
}

void VeskTutorialMissionMent::handOverPopups()
{
    // Needs a parent, so it must run before the bubble is removed: setParent(nullptr) removes
    // whatever popups are still on it.
    for (const Ref<VeskModalLayer>& popup : popups()) {
        popup->removeFromParent(false);
        parent()->addChild(popup);
    }
}

void VeskTutorialMissionMent::setParent(Node* parent)
{
    // The bubble outlives its scene; that scene's popups must not.
    if (!parent)
        for (const Ref<VeskModalLayer>& popup : popups())
            popup->removeFromParent();
    Layer::setParent(parent);
}
