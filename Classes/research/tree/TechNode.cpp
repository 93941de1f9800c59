/*
 * Draws one technology of a tree: its icon, the back for its status, and its arrows with their
 * lights. setData() supplies the record and panel that readPopup() later hands on together with
 * the status. setArrowVisible() has to come before setStatus(), since a light runs only along an
 * arrow that is already visible.
 */
#include "research/tree/TechNode.h"

#include "bases/Fill.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/time/Action.h"
#include "research/detail/TechInfoPopup.h"
#include "research/tree/TechTreePanel.h"

namespace
{
constexpr int kLockedIcon = 100;

struct Leg {
    float seconds;
    Point to;
};
constexpr Point kArrowStart{196, 91};
// In the order of mArrow: straight, bent, long bent. The legs of each way add up to 1.5 seconds,
// so with both fades a round lasts 2.5 and the lights keep in step.
const std::vector<Leg> kArrowWays[] = {
    {{1.5f, {367, 91}}},
    {{0.2f, {226, 91}}, {1.1f, {334, -88}}, {0.2f, {370, -88}}},
    {{0.2f, {226, 91}}, {1.1f, {339, -270}}, {0.2f, {370, -270}}},
};

Action* runAlong(const std::vector<Leg>& way)
{
    // Placing comes first, because a repeated round begins where the last one ended, at the
    // arrow's far end.
    std::vector<Action*> steps{act::place(kArrowStart), act::fadeIn(0.5f)};
    for (const Leg& leg : way)
        steps.push_back(act::moveTo(leg.seconds, leg.to));
    steps.push_back(act::fadeOut(0.5f));
    return act::sequence(steps);
}

/// A light repeats its round for ever; without one it is out.
void shine(Node* light, Action* round)
{
    if (!light)
        return;
    // Without this, a second status change would add a round to the one already running.
    light->stopAllActions();
    light->setVisible(round);
    if (round)
        light->run(act::forever(round));
}
} // namespace

void TechNode::bind(Binder& layout)
{
    BIND(layout, mIcon, mCardButton, mName);
    // Stored by status value, so that setStatus() can pick the back by comparing indexes.
    layout.member("mBackEnable", mBack[TechTree::kOpen]);
    layout.member("mBackDisable", mBack[TechTree::kLocked]);
    layout.member("mBackComplete", mBack[TechTree::kDone]);
    layout.members("mArrow%d", mArrow, 1);
    layout.members("mArrowHL%d", mArrowHL, 1);
    BIND(layout, mResearchLock, mIconHL);
    BIND_OPTIONAL(layout, mDesc, mArrowLong);
    layout.menu("onIconClicked", this, &TechNode::onIconClicked);
    layout.button("onCardClicked", this, &TechNode::onCardClicked);
}

void TechNode::setData(const pugi::xml_node& record, int id, TechTreePanel* panel)
{
    mRecord = record;
    mTechId = id;
    mOwnerPanel = panel;
    setText(mName, textOf(record, "Name"));
    setText(mDesc, "");
    setShown(mArrowLong, false);
    mIcon->setNormalImage(create<Sprite>(Terms::getResearchIconPath(id)));
}

void TechNode::setArrowVisible(const TechTree::Arrows& arrows)
{
    setShown(mArrow[0], arrows.straight);
    setShown(mArrow[1], arrows.bent);
    setShown(mArrow[2], arrows.longBent);
}

void TechNode::setStatus(TechTree::Status status)
{
    mStatus = status;
    for (int i = 0; i < std::ssize(mBack); ++i)
        setShown(mBack[i], i == status);
    setShown(mResearchLock, status == TechTree::kLocked);
    mIcon->setOpacity(status == TechTree::kLocked ? kLockedIcon : 255);
    // An open technology's icon light pulses, two seconds a round; for the other states the null
    // round puts it out.
    shine(mIconHL, status == TechTree::kOpen ? act::sequence({act::fadeOut(1), act::fadeIn(1)}) : nullptr);
    for (size_t i = 0; i < mArrow.size(); ++i) {
        mArrow[i]->setOpacity(mArrowOpacity[status]);
        shine(mArrowHL[i], status == TechTree::kDone && mArrow[i]->isVisible() ? runAlong(kArrowWays[i]) : nullptr);
    }
}

TechInfoPopup* TechNode::readPopup(const std::string& layout)
{
    auto* popup = readLayout<TechInfoPopup>(layout);
    if (!popup)
        return nullptr;
    popup->setData(mRecord, mStatus, mOwnerPanel);
    // Returning from the shop runs the card's click again.
    popup->afterShop = {this, &TechNode::onCardClicked};
    return popup;
}
