#pragma once

#include "engine/drawing/Sprite.h"
#include "engine/scene/Layer.h"
#include "engine/scene/Parts.h"

using MenuHandler = Callback<Object*>;

class ScrollView;

/// A picture to tap, with three looks; lives in a `Menu`.
class MenuItem : public Node
{
public:
    MenuItem();
    static MenuItem* withImages(const std::string& normal, const std::string& selected, const std::string& disabled);

    // Without its own picture a look shows the normal one.
    void setNormalImage(Sprite* image);
    void setSelectedImage(Sprite* image);
    void setDisabledImage(Sprite* image);
    Sprite* normalImage() const { return mNormal; }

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
    bool isSilent() const { return mSilent; }
    /// As with buttons: needed only for an item that lies outside the view that it scrolls with.
    void setScrollView(ScrollView* view);
    ScrollView* scrollView() const { return mScrollView; }

    void onEnter() override;
    void onExit() override;
    void cleanUp() override;
    void draw(Renderer& renderer, const Transform& world, const Shade& shade) override;

private:
    Parts mParts{this};
    Ref<Sprite> mNormal, mSelectedImage, mDisabled;
    MenuHandler mHandler;
    Weak<ScrollView> mScrollView;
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
