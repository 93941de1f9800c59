/*
 * Finds the menu item under a finger, shows it selected while held and runs its handler when the
 * finger lifts on it. Touches come to the menu, which searches its subtree with itemAt and keeps
 * the touch and the item in mTouch and mHeld until touchCancelled clears both. The item itself
 * picks and scales its picture and guards its handler in activate.
 */
#include "engine/controls/Menu.h"

#include "engine/controls/Drag.h"
#include "engine/controls/ScrollView.h"

// --- MenuItem ---

MenuItem::MenuItem()
{
    setAnchor(0.5f, 0.5f);
    setCanFade(true);
}

void MenuItem::setNormalImage(Sprite* image)
{
    mParts.put(mNormal, image);
    if (!image)
        return;
    image->setAnchor(0, 0);
    image->setPosition(0, 0);
    setContentSize(image->contentSize());
}

void MenuItem::setSelectedImage(Sprite* image)
{
    mParts.put(mSelectedImage, image);
    if (image)
        image->setAnchor(0, 0);
}

void MenuItem::setDisabledImage(Sprite* image)
{
    mParts.put(mDisabled, image);
    if (image)
        image->setAnchor(0, 0);
}

void MenuItem::activate()
{
    if (!mEnabled || !mHandler)
        return;
    if (!mSilent)
        touches().beforePress(this);
    mHandler(this);
}

void MenuItem::onEnter()
{
    Node::onEnter();
    mParts.enter();
}

void MenuItem::onExit()
{
    Node::onExit();
    mParts.exit();
}

void MenuItem::cleanUp()
{
    Node::cleanUp();
    mParts.cleanUp();
}

void MenuItem::draw(Renderer& renderer, const Transform& world, const Shade& shade)
{
    // Disabled is asked first, so it hides selected; a missing look falls back to the normal
    // picture.
    Sprite* image = !mEnabled ? mDisabled.get() : mSelected ? mSelectedImage.get() : nullptr;
    if (!image)
        image = mNormal;
    if (!image)
        return;
    // An item that was given another size than its picture's is drawn at that size.
    const Size natural = mNormal ? mNormal->contentSize() : Size{}, size = contentSize();
    // The factors come from the normal picture, whichever look is drawn: 50 x 20 in an item of 100
    // x 20 gives 2 and 1. A zero side would mean dividing by zero, so nothing is scaled then.
    const bool stretches = natural.width > 0 && natural.height > 0;
    image->visit(renderer,
                 stretches ? world * Transform{size.width / natural.width, 0, 0, size.height / natural.height} : world,
                 shade);
}

// --- Menu ---

namespace
{
MenuItem* itemAt(const Node* parent, Point world)
{
    const auto& children = parent->children();
    // Goes from the last child back, and into a child's own subtree before the child itself. A
    // hidden child rules out its whole subtree, a disabled item only itself.
    for (auto child = children.rbegin(); child != children.rend(); ++child) {
        if (!(*child)->isVisible())
            continue;
        if (MenuItem* inner = itemAt(*child, world))
            return inner;
        auto* item = dynamic_cast<MenuItem*>(child->get());
        if (item && item->isEnabled() && ScrollView::showsAt(world, item))
            return item;
    }
    return nullptr;
}
} // namespace

Menu::Menu()
{
    setTouchPriority(1);
    setSwallowsTouches(true);
    setTouchEnabled(true);
}

void Menu::setEnabled(bool enabled)
{
    mEnabled = enabled;
    if (!enabled)
        touches().releaseHeldBy(this);
}

bool Menu::touchBegan(Touch* touch)
{
    if (!touch || !mEnabled || !isRunning() || !isShown())
        return false;
    MenuItem* item = itemAt(this, touch->location());
    if (item && !mTouch) {
        mTouch = touch;
        mHeld = item;
        item->setSelected(true);
    }
    return item;
}

void Menu::touchMoved(Touch* touch)
{
    if (touch != mTouch.get() || !mHeld)
        return;
    if (isDrag(touch) || ScrollView::isDraggedAround(mHeld))
        touchCancelled(touch);
    else
        mHeld->setSelected(ScrollView::showsAt(touch->location(), mHeld));
}

void Menu::touchEnded(Touch* touch)
{
    if (touch != mTouch.get())
        return;
    // touchCancelled empties mHeld, so the item is kept in a reference of its own, which also
    // lasts through its handler.
    const Ref<MenuItem> item = mHeld.get();
    touchCancelled(touch);
    if (item && item->isRunning() && item->isShown() && item->isInside(this) &&
        ScrollView::showsAt(touch->location(), item) && !ScrollView::isDraggedAround(item))
        item->activate();
}

void Menu::touchCancelled(Touch* touch)
{
    if (touch != mTouch.get())
        return;
    if (mHeld)
        mHeld->setSelected(false);
    mHeld = nullptr;
    mTouch = nullptr;
}
