/*
 * Declares a tappable picture and the layer that passes touches on to it. The item is a plain node
 * without touch methods of its own: it holds its looks, an enabled and a selected flag, and the
 * handler. The menu overrides the four touch methods and remembers between them which item is
 * held.
 */
#pragma once

#include "engine/Layer.h"
#include "engine/Sprite.h"

using MenuHandler = Callback<Object*>;

/// A picture to tap, with three looks; lives in a `Menu`.
class MenuItem : public Node {
public:
    MenuItem();
    static MenuItem* withImages(const std::string& normal, const std::string& selected, const std::string& disabled);

    void setNormalImage(Sprite* image);
    void setSelectedImage(Sprite* image);
    void setDisabledImage(Sprite* image);
    Sprite* normalImage() const { return mNormal; }

    bool isEnabled() const { return mEnabled; }
    void setEnabled(bool enabled);
    void setSelected(bool selected);
    void setHandler(const MenuHandler& handler) { mHandler = handler; }
    const MenuHandler& handler() const { return mHandler; }
    void activate();
    void setSilent(bool silent) { mSilent = silent; }
    bool isSilent() const { return mSilent; }

    void visit(Renderer& renderer, const Transform& parent, const Shade& shade) override;

private:
    void fitToImage();
    Ref<Sprite> mNormal, mSelectedImage, mDisabled;
    MenuHandler mHandler;
    bool mEnabled = true, mSelected = false, mSilent = false;
};

/// Gives touches to the menu items in it.
class Menu : public Layer {
public:
    Menu();
    bool isEnabled() const { return mEnabled; }
    void setEnabled(bool enabled) { mEnabled = enabled; }

    bool touchBegan(Touch* touch) override;
    void touchMoved(Touch* touch) override;
    void touchEnded(Touch* touch) override;
    void touchCancelled(Touch* touch) override;

private:
    MenuItem* itemAt(Point world) const;
    // Weak, so an item destroyed while a finger holds it reads as null here and is not kept alive.
    Weak<MenuItem> mHeld;
    bool mEnabled = true;
};
