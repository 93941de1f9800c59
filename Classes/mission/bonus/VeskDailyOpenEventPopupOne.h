#pragma once

#include "bases/Reward.h"
#include "mission/bonus/BonusDayCell.h"

/// One of the seven days of the newcomers' event.
class VeskDailyOpenEventPopupOne : public BonusDayCell
{
public:
    /// Type 0 leaves the picture as it is.
    void setData(const std::string& name, int type, const std::string& day)
    {
        if (type != 0)
            mItemImg->setImage(Reward::ofItemId(type, 0).icon(Reward::Picture::PlainMedium));
        mItemName->setText(name);
        mDayNum->setText(day);
    }
};
