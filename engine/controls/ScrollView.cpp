/*
 * Lets the player drag, fling and wheel a container node behind a window, and draws what can be
 * seen of it. Three frame ticks share the state: one measures the finger's speed while a touch
 * lies on the view, one glides and settles after the last finger is lifted, one runs the motion
 * that code or the wheel starts. They and the drag move the container through `moveContent`, which
 * tells the listener. The static helpers answer for other controls whether the views around them
 * show a point or are being dragged.
 */
#include "engine/controls/ScrollView.h"

#include "engine/drawing/Renderer.h"
#include "engine/scene/Bounds.h"

#include <algorithm>
#include <typeinfo>

namespace
{
constexpr float kFrame = 1 / 60.0f;
constexpr float kGlideBrake = 3;   // a second, as a power of e
constexpr float kPullBack = 11;    // towards the end, beyond it
constexpr float kBeyondBrake = 18; // of the speed, beyond the end
constexpr float kRestSpeed = 12;   // points a second that nobody sees
constexpr float kWheelSeconds = 0.15f;
constexpr float kOverhang = 24; // glows and shadows around a cell's box
} // namespace

ScrollView::ScrollView()
{
    Node::setContentSize(mViewSize);
    setTouchEnabled(true);
    setContainer(create<Node>());
}

// Null is ignored, so once the constructor is through there is a container that the other methods
// use without a check.
void ScrollView::setContainer(Node* container)
{
    if (!container || container == mContainer)
        return;
    if (mContainer)
        Node::removeChild(mContainer);
    mContainer = container;
    container->setAnchor(0, 0);
    mPlacedOffset = container->position();
    Node::addChild(container, 0, container->tag());
}

void ScrollView::setViewSize(Size size)
{
    mViewSize = size;
    Node::setContentSize(size);
}

// Content of 500 points in a view of 200 gives -300 at scale 1. Content smaller than the view
// gives a positive number, above `highestOffset`, by which `withinEnds` knows that there is
// nothing to scroll.
Point ScrollView::lowestOffset() const
{
    const Size content = contentSize();
    return {mViewSize.width - content.width * mContainer->scaleX(),
            mViewSize.height - content.height * mContainer->scaleY()};
}

Rect ScrollView::worldBox() const
{
    return boxOf(worldTransform(), mViewSize);
}

// --- Motion ---

void ScrollView::moveContent(Point offset)
{
    if (offset == mContainer->position())
        return;
    mContainer->setPosition(offset);
    mOnScroll(this);
}

void ScrollView::stopMotion()
{
    mAnimating = false;
    mSpeed = mUnsampled = {};
    unschedule(&ScrollView::animationTick);
    unschedule(&ScrollView::settleTick);
}

void ScrollView::setOffset(Point offset)
{
    stopMotion();
    mPlacedOffset = offset;
    moveContent(offset);
}

void ScrollView::setOffset(Point offset, float seconds)
{
    if (!(seconds > 0))
        return setOffset(offset);
    stopMotion();
    mPlacedOffset = mTo = offset;
    mFrom = this->offset();
    mElapsed = 0;
    mDuration = seconds;
    mAnimating = true;
    schedule(&ScrollView::animationTick);
}

void ScrollView::animationTick(float dt)
{
    mElapsed += dt;
    if (mElapsed >= mDuration) {
        // The motion is ended before the content moves, so that a listener can start the next one
        // from its callback without having it stopped here.
        const Point target = mTo;
        stopMotion();
        moveContent(target);
        return;
    }
    // Fast at first, then slower: at half the time 0.5 * 0.5 * 0.5 = 0.125 of the way is left.
    const float left = 1 - mElapsed / mDuration;
    moveContent(mTo + (mFrom - mTo) * (left * left * left));
}

// Clamps on the axes that the view scrolls along; the others keep their value. `std::clamp` needs
// low <= high, so an axis with too little content takes the last placed offset instead.
Point ScrollView::withinEnds(Point now) const
{
    const Point low = lowestOffset(), high = highestOffset();
    auto within = [](float now, float low, float high, float placed) {
        return low <= high ? std::clamp(now, low, high) : placed;
    };
    const Point end{within(now.x, low.x, high.x, mPlacedOffset.x), within(now.y, low.y, high.y, mPlacedOffset.y)};
    return now + alongDirection(end - now);
}

void ScrollView::settle()
{
    // A touch that never became a drag does not stop a motion started by code, which then goes on
    // to its own target.
    if (!mAnimating)
        schedule(&ScrollView::settleTick);
}

// Moves each axis on its own. Within the ends the speed only fades: 900 points a second glide
// about (900 - 12) / 3 = 296 points before they count as rest. Beyond an end it fades faster, and
// the content is drawn back by about 17 % of the distance in 1/60 second.
void ScrollView::settleTick(float dt)
{
    const Point before = offset(), end = settledOffset();
    Point next = before;
    auto step = [&](float& position, float& speed, float end) {
        const bool beyond = position != end;
        position += speed * dt;
        if (beyond)
            position += (end - position) * (1 - std::exp(-kPullBack * dt));
        speed *= std::exp(-(beyond ? kBeyondBrake : kGlideBrake) * dt);
        const bool atRest = std::abs(speed) < kRestSpeed;
        if (atRest)
            speed = 0;
        // The pull alone would only creep nearer, so the last half point is skipped; reaching
        // `end` exactly is what lets the tick stop.
        if (atRest && beyond && std::abs(position - end) < 0.5f)
            position = end;
        return atRest && (!beyond || position == end);
    };
    const bool restsX = step(next.x, mSpeed.x, end.x), restsY = step(next.y, mSpeed.y, end.y);
    if (restsX && restsY)
        unschedule(&ScrollView::settleTick);
    // Without bounce a glide stops at the end, but content that already stands beyond it eases
    // back instead of jumping.
    moveContent(mBounces || before != end ? next : withinEnds(next));
}

// --- Touches ---

Point ScrollView::alongDirection(Point way) const
{
    const bool x = mDirection == Direction::Horizontal || mDirection == Direction::Both;
    const bool y = mDirection == Direction::Vertical || mDirection == Direction::Both;
    return {x ? way.x : 0, y ? way.y : 0};
}

bool ScrollView::touchBegan(Touch* touch)
{
    if (!touch || !isRunning() || !isShown() || !showsAt(touch->location(), this))
        return false;
    // Touches that died without an end would otherwise keep the list from being empty, and no new
    // drag would be set up.
    std::erase_if(mTouches, [](const Weak<Touch>& known) { return !known; });
    if (mTouches.empty()) {
        mTouchMoved = false;
        mScrollDistance = mSpeed = mUnsampled = {};
        unschedule(&ScrollView::settleTick);
        schedule(&ScrollView::speedTick);
    }
    mTouches.emplace_back(touch);
    mDragging = true;
    return true;
}

void ScrollView::touchMoved(Touch* touch)
{
    // With two fingers down nothing moves; when one is lifted, the other drags on.
    if (mTouches.size() != 1 || mTouches[0].get() != touch)
        return;
    if (!mTouchMoved && alongDirection(touch->location() - touch->startLocation()).length() <= Touch::kTapDistance)
        return;
    mTouchMoved = true;
    if (mAnimating)
        stopMotion();

    const Transform toView = worldTransform().inverse();
    mScrollDistance = alongDirection(toView(touch->location()) - toView(touch->previousLocation())) * mDragFactor;
    // Beyond the ends the content follows half as far.
    const Point before = offset(), pulled = before + (before - settledOffset()) + mScrollDistance,
                end = withinEnds(pulled);
    // `pulled` counts the present overhang twice to get back the full pull. Content 30 beyond an
    // end was pulled 60; 10 more make 70, and half of that puts it at 35.
    const Point next = mBounces ? end + (pulled - end) * 0.5f : end;
    mUnsampled = mUnsampled + next - before;
    moveContent(next);
}

void ScrollView::speedTick(float dt)
{
    if (mDragging)
        sampleSpeed(dt);
    else
        unschedule(&ScrollView::speedTick);
}

// Averages the old speed with the new one, so a finger held still loses its fling within a few
// frames. Ten points in 1/60 second are 600 a second, which from rest gives 300. The lower bound
// on `dt` keeps a very short frame from giving a huge speed.
void ScrollView::sampleSpeed(float dt)
{
    mSpeed = (mSpeed + std::exchange(mUnsampled, {}) * (1 / std::max(dt, kFrame / 4))) * 0.5f;
}

void ScrollView::touchEnded(Touch* touch)
{
    if (!std::erase_if(mTouches, [&](const Weak<Touch>& known) { return known.get() == touch; }) || !mTouches.empty())
        return;
    if (mUnsampled != Point())
        sampleSpeed(kFrame);
    mDragging = mTouchMoved = false;
    settle();
}

void ScrollView::touchCancelled(Touch* touch)
{
    if (!std::erase_if(mTouches, [&](const Weak<Touch>& known) { return known.get() == touch; }) || !mTouches.empty())
        return;
    mSpeed = mUnsampled = {};
    mDragging = mTouchMoved = false;
    settle();
}

bool ScrollView::wheelTurned(Point at, Point way)
{
    if (mDragging || !showsAt(at, this))
        return false;
    if (mDirection == Direction::Horizontal && way.x == 0)
        way.x = -way.y;
    // Counting from the target lets quick turns add up: two of 60 points go 120, though the first
    // is still under way.
    const Point from = mAnimating ? mTo : offset(), to = withinEnds(from + alongDirection(way));
    if (to == from)
        return false; // perhaps a list around it moves
    setOffset(to, kWheelSeconds);
    return true;
}

void ScrollView::onExit()
{
    Layer::onExit();
    while (!mTouches.empty())
        touchCancelled(mTouches.back());
}

// --- What lies in it ---

ScrollView* ScrollView::around(const Node* node)
{
    for (Node* above = node->parent(); above; above = above->parent())
        if (auto* view = dynamic_cast<ScrollView*>(above))
            return view;
    return nullptr;
}

bool ScrollView::showsAt(Point world, const Node* node, const ScrollView* own, float margin)
{
    const Transform transform = node->worldTransform();
    if (transform.a * transform.d == transform.b * transform.c)
        return false; // scaled to nothing
    const Size size = node->contentSize();
    const Rect box{-margin, -margin, size.width + 2 * margin, size.height + 2 * margin};
    if (!box.contains(transform.inverse()(world)) || (own && !own->worldBox().contains(world)))
        return false;
    for (const ScrollView* view = around(node); view; view = around(view))
        if (!view->worldBox().contains(world))
            return false;
    return true;
}

bool ScrollView::isDraggedAround(const Node* node, const ScrollView* own)
{
    if (own && own->isTouchMoved())
        return true;
    for (const ScrollView* view = around(node); view; view = around(view))
        if (view->isTouchMoved())
            return true;
    return false;
}

// --- Drawing ---

void ScrollView::visit(Renderer& renderer, const Transform& parent, const Shade& outer)
{
    if (!isVisible())
        return;
    const Transform world = parent * transform();
    const Rect box = boxOf(world, mViewSize);
    const Shade shade = shaded(outer);
    // Without clipping the content may stand out of the box, so a box out of sight proves nothing.
    if (shade.a <= 0 || (mClips && renderer.isOutside(box)))
        return;
    if (mClips)
        renderer.pushClip(box);
    draw(renderer, world, shade);
    drawSeen(renderer, mContainer, world, shade);
    if (mClips)
        renderer.popClip();
}

/// Draws a group without the children that lie outside what can be seen.
void ScrollView::drawSeen(Renderer& renderer, Node* group, const Transform& parent, const Shade& outer)
{
    if (!group->isVisible())
        return;
    const Transform world = parent * group->transform();
    const Shade shade = group->shaded(outer);
    if (shade.a <= 0)
        return;
    auto drawChild = [&](Node* child) {
        const Size size = child->contentSize();
        if (size.width <= 0 || size.height <= 0) { // a mere group says nothing about where its children are
            if (typeid(*child) == typeid(Node))
                drawSeen(renderer, child, world, shade);
            else
                child->visit(renderer, world, shade);
            return;
        }
        Rect box = boxOf(world * child->transform(), size);
        box = {box.x - kOverhang, box.y - kOverhang, box.width + 2 * kOverhang, box.height + 2 * kOverhang};
        if (renderer.isOutside(box))
            return;
        // A large plain node is searched further, since its box can be in sight while many of its
        // children are not. A derived class may draw in its own way, so it is visited whole.
        const bool isList = size.width > mViewSize.width || size.height > mViewSize.height;
        if (isList && typeid(*child) == typeid(Node))
            drawSeen(renderer, child, world, shade);
        else
            child->visit(renderer, world, shade);
    };
    const auto& children = group->children();
    // One index runs through both loops: children with negative z go beneath the group's own
    // drawing, the rest above it. This counts on children sorted by z.
    size_t i = 0;
    for (; i < children.size() && children[i]->z() < 0; ++i)
        drawChild(children[i]);
    group->draw(renderer, world, shade);
    for (; i < children.size(); ++i)
        drawChild(children[i]);
}
