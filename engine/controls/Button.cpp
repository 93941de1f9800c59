/*
 * Turns touches into presses and draws one of four looks by state. A touch that begins inside is
 * kept in mTouch and shown as pressed; moves update or drop it, and its end sends the event if it
 * still counts as a tap. A change of state, title, background or size leads to layOut, which
 * measures the pair that draw later picks through state(). Titles and backgrounds are indexed by
 * slot, where 0, the normal look, fills in for empty ones.
 */
#include "engine/controls/Button.h"

#include "engine/controls/Drag.h"
#include "engine/controls/ScrollView.h"

#include <algorithm>

constexpr float kTitleMargin = 6; // of a longer title, which is written smaller

// --- Control ---

Control::Control()
{
    Node::setContentSize({});
    setPlacedByCorner(false);
    setTouchPriority(1);
    setSwallowsTouches(true);
    setTouchEnabled(true);
}

void Control::setEnabled(bool enabled)
{
    mEnabled = enabled;
    if (!enabled)
        touches().releaseHeldBy(this);
    stateChanged();
}

void Control::setSelected(bool selected)
{
    mSelected = selected;
    stateChanged();
}

void Control::setHighlighted(bool highlighted)
{
    mHighlighted = highlighted;
    stateChanged();
}

void Control::setPressed(bool pressed)
{
    if (pressed == mPressed)
        return;
    mPressed = pressed;
    stateChanged();
}

Control::State Control::state() const
{
    // The order decides: highlighted beats disabled, and disabled beats selected. A selected
    // button under a finger is therefore Highlighted until it is let go.
    if (isHighlighted())
        return Highlighted;
    if (!mEnabled)
        return Disabled;
    return mSelected ? Selected : Normal;
}

// Without a handler nothing happens, not even the call to beforePress. The enabled flag isn't
// looked at here; touchEnded tests it before it calls this.
void Control::sendEvent(ControlEvent event)
{
    if (!mHandler)
        return;
    if (event == ControlEvent::TouchUpInside && !mSilent)
        touches().beforePress(this);
    mHandler(this, event);
}

bool Control::takesTouches() const
{
    return mEnabled && isRunning() && isShown();
}

void Control::onEnter()
{
    Layer::onEnter();
    mParts.enter();
}

void Control::onExit()
{
    Layer::onExit();
    mParts.exit();
}

void Control::cleanUp()
{
    Layer::cleanUp();
    mParts.cleanUp();
}

// --- Button ---

Button::Button()
{
    setAnchor(0.5f, 0.5f);
}

int Button::slot(int state)
{
    // States are single bits, 1, 2, 4 and 8, and become the indexes 0 to 3. Another value, such as
    // Highlighted | Selected = 10, lands on the normal slot.
    switch (state) {
    case Highlighted:
        return 1;
    case Disabled:
        return 2;
    case Selected:
        return 3;
    default:
        return 0;
    }
}

void Button::setTitle(const std::string& text, int state)
{
    if (Label* own = mTitles[slot(state)]) {
        own->setText(text);
        layOut();
        return;
    }
    Label* label = create<Label>(text);
    if (mTitles[0])
        label->copyStyle(*mTitles[0]);
    setTitleLabel(label, state);
}

void Button::setTitles(const std::string& text)
{
    for (const int state : {Normal, Highlighted, Disabled, Selected})
        if (state == Normal || mTitles[slot(state)])
            setTitle(text, state);
}

std::string Button::title(int state) const
{
    const Label* label = titleLabel(state);
    return label ? label->text() : std::string();
}

Label* Button::titleLabel(int state) const
{
    const Ref<Label>& own = mTitles[slot(state)];
    return own ? own : mTitles[0];
}

void Button::setTitleLabel(Label* label, int state)
{
    mParts.put(mTitles[slot(state)], label);
    layOut();
}

void Button::setBackground(NinePatch* background, int state)
{
    mParts.put(mBackgrounds[slot(state)], background);
    layOut();
}

NinePatch* Button::background(int state) const
{
    const Ref<NinePatch>& own = mBackgrounds[slot(state)];
    return own ? own : mBackgrounds[0];
}

void Button::setDisabledTitleOpacity(int opacity)
{
    mDisabledTitleOpacity = std::clamp(opacity, 0, 255);
}

void Button::setPreferredSize(Size size)
{
    mPreferredSize = size;
    layOut();
}

void Button::layOut()
{
    Size size;
    if (const Label* label = titleLabel(state()))
        size = label->contentSize();
    if (const NinePatch* patch = background(state())) {
        const Rect& picture = patch->frame().rect;
        size = {std::max(size.width, picture.width), std::max(size.height, picture.height)};
    }
    if (mPreferredSize.width > 0)
        size.width = mPreferredSize.width;
    if (mPreferredSize.height > 0)
        size.height = mPreferredSize.height;
    // Must be Node's version: the button's own setContentSize goes to setPreferredSize, which
    // would call layOut again without end.
    Node::setContentSize(size);

    const Point middle{size.width / 2, size.height / 2};
    for (const Ref<NinePatch>& patch : mBackgrounds) {
        if (!patch)
            continue;
        patch->setAnchor(0.5f, 0.5f);
        patch->setPosition(middle);
        patch->setPreferredSize(size);
    }
    for (const Ref<Label>& label : mTitles) {
        if (!label)
            continue;
        label->setAnchor(0.5f, 0.5f);
        label->setPosition(middle);
        // With a preferred width of 100 the room is 88, so a title 176 wide is scaled by 0.5. A
        // room of 0 or less keeps the scale at 1, as the quotient would be zero or negative.
        const float room = size.width - 2 * kTitleMargin, wide = label->contentSize().width;
        label->setScale(mPreferredSize.width > 0 && room > 0 && wide > room ? room / wide : 1);
    }
}

void Button::setScrollView(ScrollView* view)
{
    mScrollView = view;
}

bool Button::isTouched(const Touch* touch) const
{
    return ScrollView::showsAt(touch->location(), this, mScrollView);
}

bool Button::touchBegan(Touch* touch)
{
    if (!takesTouches() || (touch && !isTouched(touch)))
        return false;
    // A second finger is claimed but leaves the first one's press alone. A null touch is accepted
    // too, without a press.
    if (touch && !mTouch) {
        mTouch = touch;
        setPressed(true);
    }
    return true;
}

void Button::touchMoved(Touch* touch)
{
    if (touch != mTouch.get())
        return;
    // A drag ends the press for good, because the cleared mTouch makes later moves fail the test
    // above. Leaving the button within the tap distance only drops the highlight, which returns
    // with the finger.
    if (isDrag(touch) || ScrollView::isDraggedAround(this, mScrollView))
        touchCancelled(touch);
    else
        setPressed(isTouched(touch));
}

void Button::touchEnded(Touch* touch)
{
    if (!touch || touch != mTouch.get())
        return;
    // Tested before the release, which can redo the layout and so change the button's size.
    const bool tapped = isTouched(touch) && !ScrollView::isDraggedAround(this, mScrollView);
    touchCancelled(touch);
    if (tapped && isEnabled())
        sendEvent(ControlEvent::TouchUpInside);
}

void Button::touchCancelled(Touch* touch)
{
    if (touch != mTouch.get())
        return;
    mTouch = nullptr;
    setPressed(false);
}

void Button::draw(Renderer& renderer, const Transform& world, const Shade& shade)
{
    if (NinePatch* patch = background(state()))
        patch->visit(renderer, world, shade);
    Label* label = titleLabel(state());
    if (!label)
        return;
    Shade titleShade = shade;
    // A button both disabled and highlighted keeps its title undimmed. An opacity of 51 multiplies
    // the alpha by 0.2.
    if (state() == Disabled)
        titleShade.a *= mDisabledTitleOpacity / 255.0f;
    label->visit(renderer, world, titleShade);
}
