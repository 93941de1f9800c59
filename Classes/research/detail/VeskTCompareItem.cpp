/*
 * Turns the `tagdata` records of a technology into rows that each show one figure. fillRows()
 * walks rows and records in step and sends each row to setData() or setModeEmpty(). setData()
 * picks one of three displays by `t_type` and keeps the title and text that a tap later shows as a
 * tooltip.
 */
#include "research/detail/VeskTCompareItem.h"

#include "bases/Fill.h"
#include "core/Format.h"
#include "core/Tooltips.h"
#include "data/Terms.h"
#include "engine/drawing/Sprite.h"
#include "engine/layouts/Layout.h"
#include "engine/time/Action.h"

namespace
{
// The values are compared directly with `t_type` in the data, so their order must not change.
enum RowType { kEmpty, kGrade, kBar, kText };
constexpr int kPips = 20, kPipsEachGrade = 4, kFullBar = 60;
constexpr float kGrowSeconds = 0.5f;
} // namespace

void VeskTCompareItem::bind(Binder& layout)
{
    BIND(layout, mName, mGradeNode, mBarNode, mBarLeft, mBarRight, mValue, mNum, mEmptyBg, mTipButton);
    layout.button("onTipButtonClicked", this, &VeskTCompareItem::onTipButtonClicked);
}

void VeskTCompareItem::fillRows(const Rows& rows, const pugi::xml_node& tagdatas)
{
    pugi::xml_node tagdata = tagdatas.child("tagdata");
    for (VeskTCompareItem* row : rows) {
        if (row && tagdata)
            row->setData(tagdata);
        else if (row)
            row->setModeEmpty();
        // Stepping on from a null node gives null again, so once the records run out every later
        // row is set empty. A null row still uses up its record.
        tagdata = tagdata.next_sibling("tagdata");
    }
}

void VeskTCompareItem::setModeEmpty()
{
    setShown({mBarNode, mGradeNode, mValue, mNum, mName, mTipButton}, false);
    setEnabled(mTipButton, false);
    setShown(mEmptyBg, true);
}

void VeskTCompareItem::setData(const pugi::xml_node& tagdata)
{
    setVisible(true);
    mTipTitle = textOf(tagdata, "t_name");
    mTipText = term(format("tip_tech_%d", numberOf(tagdata, "t_tip")));
    setText(mName, mTipTitle);
    setOffered(mTipButton, true);

    const int type = numberOf(tagdata, "t_type");
    setShown(mGradeNode, type == kGrade);
    setShown(mBarNode, type == kBar);
    setShown(mValue, type == kText);
    setShown(mNum, type == kGrade || type == kBar);
    setText(mNum, number_format(textOf(tagdata, "t_num")));
    if (type == kGrade)
        showGrade(numberOf(tagdata, "t_value"));
    else if (type == kBar)
        showBar(numberOf(tagdata, "t_value"));
    else if (type == kText)
        setText(mValue, textOf(tagdata, "t_value"));
}

void VeskTCompareItem::showGrade(int value)
{
    // Each four pips raise the grade by one: value 9 gives (9 - 1) / 4 + 1 = 3, so pips 0 to 8
    // take the grade 3 frame and the rest frame 0. The clamp keeps the grade within 1 to 5.
    const int grade = (std::clamp(value, 1, kPips) - 1) / kPipsEachGrade + 1;
    for (int i = 0; i < kPips; ++i)
        if (auto* pip = mGradeNode->childByTag<Sprite>(i))
            pip->setFrame(format("cp-progressbar-grade%d-n.png", i < value ? grade : 0));
}

void VeskTCompareItem::showBar(int value)
{
    setShown(mBarLeft, value < 0);
    setShown(mBarRight, value > 0);
    Node* bar = value < 0 ? mBarLeft : mBarRight;
    if (value == 0)
        return;
    const Size room = bar->parent()->contentSize();
    const float half = room.width / 2;
    // The anchor sits on the edge at the middle, so the bar grows outwards from there: leftwards
    // for a negative value, rightwards for a positive one.
    bar->setAnchor(value < 0 ? 1 : 0, 0);
    bar->setPosition(half, 0);
    // A value of 60 or more fills its half. In a room 200 wide, -30 gives 100 * 30 / 60 = 50 to
    // the left.
    bar->setContentSize({half * std::abs(std::clamp(value, -kFullBar, kFullBar)) / kFullBar, room.height});
    bar->setScale(0, 1);
    bar->run(act::scaleTo(kGrowSeconds, 1));
}

void VeskTCompareItem::onTipButtonClicked()
{
    tooltips().addTooltip(mTipButton, 0, mTipTitle, mTipText);
}
