#pragma once

#include "engine/drawing/Sprite.h"
#include "engine/scene/Layer.h"
#include "engine/scene/Parts.h"

using MenuHandler = Callback<Object*>;

/// A picture to tap, with three looks; lives in a `Menu`.
class MenuItem : public Node
{
public:
    MenuItem();

    // Without its own picture a look shows the normal one.
    void setNormalImage(Sprite* image);
    void setSelectedImage(Sprite* image);
    void setDisabledImage(Sprite* image);

    bool isEnabled() const { return mEnabled; }
    void setEnabled(bool enabled) { mEnabled = enabled; }
    bool isSelected() const { return mSelected; }
    void setSelected(bool selected) { mSelected = selected; }
    void setHandler(const MenuHandler& handler) { mHandler = handler; }
    const MenuHandler& handler() const { return mHandler; }
    /// Acts like a tap; a disabled item does nothing.
    void activate();
    /// Neither plays the press sound nor blocks touches.
    void setSilent(bool silent) { mSilent = silent; }

    void onEnter() override;
    void onExit() override;
    void cleanUp() override;
    void draw(Renderer& renderer, const Transform& world, const Shade& shade) override;

private:
    Parts mParts{this};
    Ref<Sprite> mNormal, mSelectedImage, mDisabled;
    MenuHandler mHandler;
    bool mEnabled = true, mSelected = false, mSilent = false;
};

/// Gives touches to the menu items in it.
class Menu : public Layer
{
public:
    Menu();
    bool isEnabled() const { return mEnabled; }
    void setEnabled(bool enabled);

    bool touchBegan(Touch* touch) override;
    void touchMoved(Touch* touch) override;
    void touchEnded(Touch* touch) override;
    void touchCancelled(Touch* touch) override;

private:
    Weak<MenuItem> mHeld;
    Weak<Touch> mTouch;
    bool mEnabled = true;
};
