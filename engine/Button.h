#pragma once

#include "engine/Label.h"
#include "engine/Layer.h"
#include "engine/NinePatch.h"

#include <array>
#include <string>

class ScrollView;

/// What a control tells its handler. Code that calls a handler itself passes `ControlEvent::None`.
enum class ControlEvent : int { None = 0, TouchUpInside = 32, ValueChanged = 256 };

using ControlHandler = Callback<Object*, ControlEvent>;

/// Shared by buttons and sliders: enabled, highlighted, selected, and the handler.
class Control : public Layer {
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
    /// From code, this acts like a tap.
    void sendEvent(ControlEvent event);

protected:
    void setPressed(bool pressed);
    virtual void stateChanged() {}

private:
    ControlHandler mHandler;
    bool mEnabled = true, mSelected = false, mHighlighted = false, mPressed = false;
};

/// A button with a title and a stretched background for each state. Its own parts are not among its children.
class Button : public Control {
public:
    Button();
    bool init() override;

    // A state without its own title or background shows the normal one.
    void setTitle(const std::string& text, int state = Normal);
    /// The same text in every state.
    void setTitles(const std::string& text);
    std::string title(int state = Normal) const;
    Label* titleLabel(int state = Normal) const;
    void setTitleLabel(Label* label, int state = Normal);
    void setTitleColor(Color color, int state = Normal);
    void setBackground(NinePatch* background, int state = Normal);
    NinePatch* background(int state = Normal) const;
    /// Of the title while the button is disabled; 255 at first.
    void setDisabledTitleOpacity(int opacity);

    Size preferredSize() const { return mPreferredSize; }
    /// The button grows with its title beyond it, unless it has a fixed size.
    void setPreferredSize(Size size);
    void setContentSize(Size size) override { setPreferredSize(size); }
    /// Lays title and background out again; every setter does it by itself.
    void layOut();

    /// A button in a scroll view takes touches only inside the view's box, and loses them when the view is dragged.
    /// Found by itself among the ancestors; set it for buttons that lie elsewhere.
    void setScrollView(ScrollView* view);
    ScrollView* scrollView() const;
    /// Neither plays the press sound nor blocks touches.
    void setSilent(bool silent) { mSilent = silent; }
    bool isSilent() const { return mSilent; }

    bool touchBegan(Touch* touch) override;
    void touchMoved(Touch* touch) override;
    void touchEnded(Touch* touch) override;
    void touchCancelled(Touch* touch) override;
    void visit(Renderer& renderer, const Transform& parent, const Shade& shade) override;

protected:
    void stateChanged() override { layOut(); }

private:
    int slot(int state) const;

    std::array<Ref<Label>, 4> mTitles;
    std::array<Ref<NinePatch>, 4> mBackgrounds;
    Size mPreferredSize;
    Weak<ScrollView> mScrollView;
    int mDisabledTitleOpacity = 255;
    bool mSilent = false;
};
