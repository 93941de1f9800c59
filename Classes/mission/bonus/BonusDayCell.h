#pragma once

#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"
#include "engine/scene/Layer.h"

/// A day in a strip of bonuses: its name, its reward and the mark of having been received.
class BonusDayCell : public Layer
{
public:
    void setComplete(bool complete) { mCompleteImg->setVisible(complete); }
    /// Stamps the mark on it.
    void playCompleteAni(float delay) { scheduleOnce(&BonusDayCell::stamp, delay); }
    void bind(Binder& layout) override;

protected:
    Ref<Label> mDayNum, mItemName;
    Ref<Sprite> mItemImg;

private:
    void stamp(float dt);

    Ref<Sprite> mCompleteImg;
};
