#include "mission/bonus/BonusDayCell.h"

#include "engine/layouts/Layout.h"

void BonusDayCell::bind(Binder& layout)
{
    layout.member("mDayNum", mDayNum);
    layout.member("mItemName", mItemName);
    layout.member("mItemImg", mItemImg);
    layout.member("mCompleteImg", mCompleteImg);
}

void BonusDayCell::stamp(float)
{
    setComplete(true);
    runTimeline("complete");
}
