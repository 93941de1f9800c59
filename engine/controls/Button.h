#pragma once

#include "engine/drawing/Label.h"
#include "engine/drawing/NinePatch.h"
#include "engine/scene/Layer.h"
#include "engine/scene/Parts.h"

#include <array>
#include <string>

class ScrollView;

/// An event that a control tells its handler. Code that calls a handler itself passes `ControlEvent::None`.
enum class ControlEvent : int { None = 0, TouchUpInside = 32, ValueChanged = 256 };

using ControlHandler = Callback<Object*, ControlEvent>;

/// Shared by buttons and sliders: enabled, highlighted, selected, and the handler.
class Control : public Layer
{
public:
    enum State : int { Normal = 1, Highlighted = 2, Disabled = 4, Selected = 8 };

    Control();
    bool isEnabled() const { return mEnabled; }
    virtual void setEnabled(bool enabled);
    bool isSelected() const { return mSelected; }
    virtual void setSelected(bool selected);
    /// The highlight set by code; the one of a touch comes and goes by itself.
    bool isHighlighted() const { return mHighlighted || mPressed; }
    virtual void setHighlighted(bool highlighted);
    /// Disabled and highlighted at once looks highlighted (a chosen tab).
    State state() const;

    void setHandler(const ControlHandler& handler) { mHandler = handler; }
    const ControlHandler& handler() const { return mHandler; }
    /// Acts like a tap.
    void sendEvent(ControlEvent event);
    /// Neither plays the press sound nor blocks touches.
    void setSilent(bool silent) { mSilent = silent; }

    void onEnter() override;
    void onExit() override;
    void cleanUp() override;

protected:
    void setPressed(bool pressed);
    /// Enabled, on the stage and not hidden.
    bool takesTouches() const;
    virtual void stateChanged() {}

    Parts mParts{this};
    Weak<Touch> mTouch; // the one that holds it; further fingers are swallowed and ignored

private:
    ControlHandler mHandler;
    bool mEnabled = true, mSelected = false, mHighlighted = false, mPressed = false, mSilent = false;
};

/// A button with a title and a stretched background for each state. Its own parts are not among its children.
class Button : public Control
{
public:
    Button();

    // A state without its own title, colour or background shows the normal one.
    void setTitle(const std::string& text, int state = Normal);
    /// The same text in every state.
    void setTitles(const std::string& text);
    std::string title(int state = Normal) const;
    Label* titleLabel(int state = Normal) const;
    void setTitleLabel(Label* label, int state = Normal);
    void setBackground(NinePatch* background, int state = Normal);
    NinePatch* background(int state = Normal) const;
    /// The title's opacity while the button is disabled; 255 at first.
    void setDisabledTitleOpacity(int opacity);

    /// A side of 0 is as long as title and background need it.
    void setPreferredSize(Size size);
    void setContentSize(Size size) override { setPreferredSize(size); }
    /// Lays title and background out again; every setter does it by itself.
    void layOut();

    /// A button in a scroll view takes touches only inside the view's box, and loses them when the view is dragged.
    /// Found by itself among the ancestors; set it for buttons that lie elsewhere.
    void setScrollView(ScrollView* view);

    bool touchBegan(Touch* touch) override;
    void touchMoved(Touch* touch) override;
    void touchEnded(Touch* touch) override;
    void touchCancelled(Touch* touch) override;
    void draw(Renderer& renderer, const Transform& world, const Shade& shade) override;

protected:
    void stateChanged() override { layOut(); }

private:
    static int slot(int state);
    bool isTouched(const Touch* touch) const;

    std::array<Ref<Label>, 4> mTitles;
    std::array<Ref<NinePatch>, 4> mBackgrounds;
    Size mPreferredSize;
    Weak<ScrollView> mScrollView;
    int mDisabledTitleOpacity = 255;
};
