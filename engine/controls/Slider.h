#pragma once

#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"

/// Track, progress and thumb; sends `ValueChanged` when the player or code moves it.
class Slider : public Control
{
public:
    Slider();
    void setParts(NinePatch* track, NinePatch* progress, Sprite* thumb);

    float value() const { return mValue; }
    void setValue(float value);
    /// They may be equal; the value stays within them. Setting one beyond the other takes the other along.
    void setMinimum(float minimum);
    void setMaximum(float maximum);

    void setContentSize(Size size) override;
    bool touchBegan(Touch* touch) override;
    void touchMoved(Touch* touch) override;
    void touchEnded(Touch* touch) override;
    void touchCancelled(Touch* touch) override;
    void draw(Renderer& renderer, const Transform& world, const Shade& shade) override;

private:
    void layOut();
    void follow(const Touch* touch);

    Ref<NinePatch> mTrack, mProgress;
    Ref<Sprite> mThumb;
    float mValue = 0, mMinimum = 0, mMaximum = 1;
};
