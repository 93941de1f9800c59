/*
 * Draws one step of the run's track. setStep() sets its height, arrow and marks by comparing its
 * own index with the current one, and showReward() fills the level, icon and stat rows from an
 * Exter. bind() must have filled the node references before either is called.
 */
#include "conquest/run/VeskConquerPoint.h"

#include "bases/Fill.h"
#include "conquest/ConquestRun.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "tron/StatLines.h"

void VeskConquerPoint::bind(Binder& layout)
{
    BIND(layout, mNextLinkOn, mNextLinkOff, mItemLink, mItemNode, mClearNode, mItemIcon, mArrowImg, mItemLevel);
    layout.members("mItemSpec%d", mItemSpec);
}

void VeskConquerPoint::setStep(int step, int current)
{
    constexpr int kPitch = 20, kRoomOfCurrent = 58;
    const bool cleared = step < current, last = step == conquest::kSteps - 1;
    // Steps after the current one move by 58 more, which leaves room for its reward: with current
    // 3, step 3 lies at 60 and step 4 at 138.
    setPosition(position().x, static_cast<float>(step * kPitch + (step > current ? kRoomOfCurrent : 0)));
    setImage(mArrowImg, format("img/icon/i-progress-arrow-%s.png", cleared ? "c" : step == current ? "a" : "n"));
    setShown(mClearNode, cleared);
    setShown(mItemLink, step == current);
    setShown(mItemNode, step == current);
    setShown(mNextLinkOn, cleared && !last);
    setShown(mNextLinkOff, !cleared && !last);
}

void VeskConquerPoint::showReward(int step, const Exter& exter)
{
    setText(mItemLevel, std::to_string(step + 1));
    setImage(mItemIcon, Terms::getExterImageLargePath(exter.grade, exter.type));
    const std::vector<StatLine> lines = exterLines(exter);
    for (size_t row = 0; row < mItemSpec.size(); ++row) {
        setShown(mItemSpec[row], row < lines.size());
        if (row < lines.size())
            setFittedText(mItemSpec[row], lines[row].name + " " + lines[row].value);
    }
}
