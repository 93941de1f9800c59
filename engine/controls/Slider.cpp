/*
 * Turns a touch along its width into a value between two bounds, and shows that value as the
 * length of the progress patch and the place of the thumb. Changes by player and code alike pass
 * through `setValue`, which lays the parts out again and then sends the event.
 */
#include "engine/controls/Slider.h"

#include "engine/controls/ScrollView.h"

#include <algorithm>
#include <cmath>

Slider::Slider()
{
    setAnchor(0.5f, 0.5f);
}

void Slider::setParts(NinePatch* track, NinePatch* progress, Sprite* thumb)
{
    mParts.put(mTrack, track);
    mParts.put(mProgress, progress);
    mParts.put(mThumb, thumb);
    if (contentSize() == Size() && track)
        setContentSize({track->contentSize().width,
                        std::max(track->contentSize().height, thumb ? thumb->contentSize().height : 0)});
    layOut();
}

void Slider::setContentSize(Size size)
{
    Control::setContentSize(size);
    layOut();
}

void Slider::layOut()
{
    const Size size = contentSize();
    // An empty range counts as 0, which avoids 0 / 0. With a range of 0 to 10, a value of 2.5 and
    // a width of 200, the progress is 50 wide and the thumb's centre lies at 50.
    const float way = mMaximum > mMinimum ? (mValue - mMinimum) / (mMaximum - mMinimum) : 0;
    auto place = [&](NinePatch* patch, float width) {
        if (!patch)
            return;
        const float natural = patch->frame().rect.height;
        patch->setAnchor(0, 0.5f);
        patch->setPosition(0, size.height / 2);
        patch->setPreferredSize({width, natural > 0 ? std::min(natural, size.height) : size.height});
    };
    place(mTrack, size.width);
    place(mProgress, size.width * way);
    if (mThumb) {
        mThumb->setAnchor(0.5f, 0.5f);
        mThumb->setPosition(size.width * way, size.height / 2);
    }
}

void Slider::setValue(float value)
{
    // `std::clamp` would let NaN through, and the value would then never equal another.
    if (std::isnan(value))
        return;
    value = std::clamp(value, mMinimum, mMaximum);
    if (value == mValue)
        return;
    mValue = value;
    layOut();
    sendEvent(ControlEvent::ValueChanged);
}

void Slider::setMinimum(float minimum)
{
    mMinimum = minimum;
    // The other bound moves first, since `std::clamp` in `setValue` needs them in order.
    mMaximum = std::max(mMaximum, minimum);
    setValue(mValue);
    // `setValue` returns early when the value stays, yet its place within the new range has
    // changed.
    layOut();
}

void Slider::setMaximum(float maximum)
{
    mMaximum = maximum;
    mMinimum = std::min(mMinimum, maximum);
    setValue(mValue);
    layOut();
}

void Slider::follow(const Touch* touch)
{
    const float width = contentSize().width;
    if (width > 0)
        setValue(mMinimum + (mMaximum - mMinimum) * std::clamp(toLocal(touch->location()).x / width, 0.0f, 1.0f));
}

bool Slider::touchBegan(Touch* touch)
{
    const float overhang = mThumb ? mThumb->contentSize().width / 2 : 0; // the thumb stands out at both ends
    if (!takesTouches() || (touch && !ScrollView::showsAt(touch->location(), this, nullptr, overhang)))
        return false;
    // A second finger is taken but not followed, and a null touch starts no drag.
    if (touch && !mTouch) {
        mTouch = touch;
        setPressed(true);
        follow(touch);
    }
    return true;
}

void Slider::touchMoved(Touch* touch)
{
    if (touch && touch == mTouch.get())
        follow(touch);
}

void Slider::touchEnded(Touch* touch)
{
    // The last position counts before the finger is let go.
    touchMoved(touch);
    touchCancelled(touch);
}

void Slider::touchCancelled(Touch* touch)
{
    if (touch != mTouch.get())
        return;
    mTouch = nullptr;
    setPressed(false);
}

void Slider::draw(Renderer& renderer, const Transform& world, const Shade& shade)
{
    for (Node* part : {static_cast<Node*>(mTrack), static_cast<Node*>(mProgress), static_cast<Node*>(mThumb)})
        if (part)
            part->visit(renderer, world, shade);
}
