#pragma once

#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"
#include "mission/bonus/Bonuses.h"

/// One day of a bonus: its reward, and whether it has been received, can be now, or comes later.
class VeskDailyTabOne : public Node
{
public:
    void setXmlNodeAndUpdateData(const pugi::xml_node& day);
    void setStatus(BonusType::DayStatus status);
    void playPossibleAnimation();
    void bind(Binder& layout) override;

private:
    Ref<Button> mReceiveButton;
    Ref<Label> mDay, mItemName, mItemNum;
    Ref<Sprite> mNowImg, mNextImg, mCompleteImg, mItemImg;
};
