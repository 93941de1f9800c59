#pragma once

#include "engine/controls/Touches.h"
#include "engine/scene/Node.h"

/// A node that can take touches and the back key; as large as the window unless told otherwise. Buttons, menus, scroll
/// views and text fields are layers too.
class Layer : public Node
{
public:
    Layer();
    ~Layer() override;

    bool isTouchEnabled() const { return mTouchEnabled; }
    void setTouchEnabled(bool enabled);
    /// Smallest first. A plain layer has 0, like a scroll view; buttons, menus, sliders and fields have 1.
    void setTouchPriority(int priority);
    void setSwallowsTouches(bool swallows);
    /// Registers in its own way; does nothing while touch is off or the layer is off the stage.
    virtual void registerTouches();

    /// True claims the touch; only then do the others follow. Code may call it without a touch.
    virtual bool touchBegan(Touch* touch) { return false; }
    virtual void touchMoved(Touch* touch) {}
    virtual void touchEnded(Touch* touch) {}
    virtual void touchCancelled(Touch* touch) {}
    /// Whether it is offered a touch that this other layer has claimed and swallowed.
    virtual bool followsTouchesOf(const Layer* swallower) const { return false; }
    /// The mouse's wheel; true when it was used.
    virtual bool wheelTurned(Point at, Point way) { return false; }

    bool areKeysEnabled() const { return mKeysEnabled; }
    void setKeysEnabled(bool enabled) { mKeysEnabled = enabled; }
    /// The back key; true when the press was used.
    virtual bool backPressed() { return false; }

    void onEnter() override;
    void onExit() override;
    void setVisible(bool visible) override;

private:
    int mTouchPriority = 0;
    bool mTouchEnabled = false;
    bool mSwallows = false;
    bool mKeysEnabled = false;
};
