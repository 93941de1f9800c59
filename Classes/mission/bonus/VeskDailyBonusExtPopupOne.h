/*
 * Fills a day's cell and reports through onStamped when the "complete" timeline has ended, by
 * which the popup knows that it can close.
 */
#pragma once

#include "bases/Reward.h"
#include "mission/bonus/BonusDayCell.h"

/// One of the ten days of the login bonus.
class VeskDailyBonusExtPopupOne : public BonusDayCell
{
public:
    void setData(const std::string& name, int type, int day)
    {
        mItemImg->setImage(Reward::ofItemId(type, 0).icon(Reward::Picture::Plain));
        mItemName->setText(name);
        mDayNum->setText(std::to_string(day));
    }
    void timelineEnded(const std::string& name) override
    {
        if (name == "complete")
            onStamped();
    }

    Callback<> onStamped;
};
