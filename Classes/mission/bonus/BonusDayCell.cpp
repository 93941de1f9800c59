/*
 * A cell starts unmarked; the delayed stamp shows the mark first, then runs its timeline.
 */
#include "mission/bonus/BonusDayCell.h"

#include "engine/layouts/Layout.h"

void BonusDayCell::bind(Binder& layout)
{
    BIND(layout, mDayNum, mItemName, mItemImg, mCompleteImg);
    mItemName->setText("");
    setComplete(false);
}

void BonusDayCell::stamp(float)
{
    setComplete(true);
    runTimeline("complete");
}
