#pragma once

#include "mission/MissionData.h"
#include "mission/bonus/BonusDayCell.h"

/// One of the seven days of the newcomers' event.
class VeskDailyOpenEventPopupOne : public BonusDayCell
{
public:
    /// Type 0 leaves the picture as it is.
    void setData(const std::string& name, int type, const std::string& day)
    {
        const Reward reward = Reward::ofItemId(type, 0);
        if (type != 0)
            mItemImg->setImage(reward.kind == Reward::Item ? reward.icon(Reward::Picture::Medium) : plainIcon(reward));
        mItemName->setText(name);
        mDayNum->setText(day);
    }
};
