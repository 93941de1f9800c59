/*
 * Keeps a tree of nodes whose children stay sorted, and walks it for entering, leaving, clean-up
 * and drawing. Calls such as `onEnter`, `onExit` and `setParent` may change the tree again, so the
 * stage walks run over copies, hold references and check parent, insertion number or stage pass
 * before going on. Setters only mark the place as moved, and `transform` rebuilds it when asked.
 * Timers and actions live in other objects; flags here spare calls for a node that has used none.
 */
#include "engine/scene/Node.h"

#include "engine/drawing/Renderer.h"
#include "engine/scene/Bounds.h"
#include "engine/services/Notices.h"
#include "engine/time/Action.h"
#include "engine/time/Timelines.h"

#include <algorithm>
#include <numbers>

namespace
{
constexpr float kRadians = std::numbers::pi_v<float> / 180;
// Grows with each insertion anywhere, so an unchanged `mOrder` tells that a node was not inserted
// again in the meantime.
uint64_t insertions = 0;
} // namespace

Node::Node() = default;

// Children may outlive this node through other references, so their raw pointer to it is cleared;
// one that has another parent by now is left alone.
Node::~Node()
{
    for (const Ref<Node>& child : mChildren)
        if (child->mParent == this)
            child->setParent(nullptr);
}

// --- Tree ---

void Node::addChild(Node* child, int z, int tag)
{
    // Taking in an ancestor would close a ring, and the walks up through `mParent` would never
    // end.
    if (!child || child == this || isInside(child))
        return;
    const Ref<Node> held = child;
    const uint64_t insertion = child->mOrder;
    // Without clean-up, so a moved child keeps its timers and actions; `held` keeps it alive once
    // the old parent lets go.
    child->removeFromParent(false);
    if ((child->mParent && child->mOrder != insertion) || isInside(child))
        return; // its own exit has put it somewhere, or this node into it
    child->mZ = z;
    child->mTag = tag;
    child->mOrder = ++insertions;
    insertSorted(held);
    // Comes before the enter, so that `onEnter` finds the parent. An override may move the child,
    // hence the check below.
    child->setParent(this);
    if (mRunning && child->mParent == this)
        child->enterStage();
}

// Equal z goes by insertion number: into z 0, 0, 5 a new child with z 0 lands before the 5, and
// one with z 5 goes straight to the back.
void Node::insertSorted(const Ref<Node>& child)
{
    auto later = [](const Ref<Node>& a, const Ref<Node>& b) {
        return a->mZ != b->mZ ? a->mZ < b->mZ : a->mOrder < b->mOrder;
    };
    if (mChildren.empty() || !later(child, mChildren.back()))
        mChildren.push_back(child);
    else
        mChildren.insert(std::upper_bound(mChildren.begin(), mChildren.end(), child, later), child);
}

void Node::removeChild(Node* child, bool cleanUp)
{
    if (!child || child->mParent != this)
        return;
    const Ref<Node> held = child;
    const uint64_t insertion = child->mOrder;
    // The child is still listed and still has its parent here, so its `onExit` can reach both.
    child->leaveStage();
    if (child->mOrder != insertion)
        return; // its own exit has put it somewhere
    if (cleanUp)
        child->cleanUp();
    // Its own exit may have removed it already, and a control's own part is no child.
    const auto place = std::find(mChildren.rbegin(), mChildren.rend(), held);
    if (child->mParent != this || place == mChildren.rend())
        return;
    // A reverse iterator's `base` is one element further on; stepping first makes it point at the
    // found child itself.
    mChildren.erase(std::next(place).base());
    child->setParent(nullptr);
}

void Node::removeFromParent(bool cleanUp)
{
    if (mParent)
        mParent->removeChild(this, cleanUp);
}

void Node::removeAllChildren(bool cleanUp)
{
    // A child that an exit adds during this walk is not in the copy and stays.
    const std::vector<Ref<Node>> children = mChildren;
    for (auto child = children.rbegin(); child != children.rend(); ++child)
        removeChild(*child, cleanUp);
}

Node* Node::childByTag(int tag) const
{
    for (const Ref<Node>& child : mChildren)
        if (child->mTag == tag)
            return child;
    return nullptr;
}

bool Node::isInside(const Node* root) const
{
    for (const Node* node = mParent; node; node = node->mParent)
        if (node == root)
            return true;
    return false;
}

// The insertion number is kept: a node with number 3 lands before a sibling of the same new z with
// number 7.
void Node::setZ(int z)
{
    if (z == mZ)
        return;
    mZ = z;
    if (!mParent)
        return;
    const Ref<Node> held = this;
    if (std::erase(mParent->mChildren, held)) // a control's own part is not among them
        mParent->insertSorted(held);
}

// --- Stage ---

void Node::enterStage()
{
    if (mStaged)
        return;
    const Ref<Node> held = this;
    // Set before the call, so a nested enter returns at once and a removal from within `onEnter`
    // still gets its `onExit`.
    mStaged = true;
    onEnter();
}

void Node::leaveStage()
{
    if (!mStaged)
        return;
    const Ref<Node> held = this;
    mStaged = false;
    onExit();
}

void Node::onEnter()
{
    mRunning = true;
    // `mRunning` alone would miss a node that left and entered again during the walk. The second
    // enter raises the count from 1 to 2, so the first walk stops and leaves the timelines and the
    // notice to the second.
    const uint32_t pass = ++mStagePass;
    auto stillEntering = [&] { return mRunning && pass == mStagePass; };

    const std::vector<Ref<Node>> children = mChildren;
    for (const Ref<Node>& child : children)
        if (child->mParent == this && stillEntering())
            child->enterStage();
    if (!stillEntering())
        return;
    if (mTimelines)
        mTimelines->rootEntered();
    if (screenTag() != kNoTag || guideTag() != kNoTag)
        notices().post(kNodeEntered, this);
}

void Node::onExit()
{
    mRunning = false;
    const std::vector<Ref<Node>> children = mChildren;
    // Skips children that an earlier exit has moved elsewhere, and stops the walk if this node is
    // back on stage.
    for (const Ref<Node>& child : children)
        if (child->mParent == this && !mRunning)
            child->leaveStage();
    if (screenTag() != kNoTag || guideTag() != kNoTag)
        notices().post(kNodeLeft, this);
}

void Node::cleanUp()
{
    unscheduleAll();
    stopAllActions();
    const std::vector<Ref<Node>> children = mChildren;
    for (const Ref<Node>& child : children)
        child->cleanUp();
}

// --- Place ---

void Node::setPosition(Point position)
{
    mPosition = position;
    markMoved();
}

void Node::setScale(float x, float y)
{
    mScaleX = x;
    mScaleY = y;
    markMoved();
}

void Node::setRotation(float degrees)
{
    mRotation = degrees;
    markMoved();
}

void Node::setSkewX(float degrees)
{
    mSkewX = degrees;
    markMoved();
}

void Node::setAnchor(Point anchor)
{
    mAnchor = anchor;
    markMoved();
}

void Node::setContentSize(Size size)
{
    mContentSize = size;
    markMoved();
}

void Node::setPlacedByCorner(bool byCorner)
{
    mPlacedByCorner = byCorner;
    markMoved();
}

// Scales, skews and turns about the pivot, then shifts so that the pivot lands on its place. Size
// 100 x 40, anchor 0.5, scale 2, position (200, 100): the pivot (50, 20) becomes (100, 40), so the
// origin goes to (100, 60). Placed by corner, the pivot's place is (250, 120) and the origin goes
// to (150, 80).
const Transform& Node::transform() const
{
    if (!mMoved)
        return mTransform;
    mMoved = false;
    const Point pivot{mAnchor.x * mContentSize.width, mAnchor.y * mContentSize.height};
    Transform turned{mScaleX, 0, 0, mScaleY, 0, 0};
    if (mRotation != 0) {
        const float cosine = std::cos(mRotation * kRadians), sine = std::sin(mRotation * kRadians);
        // The signs make positive degrees clockwise with y up: at 90, (1, 0) turns to (0, -1).
        turned = {cosine * mScaleX, -sine * mScaleX, sine * mScaleY, cosine * mScaleY, 0, 0};
    }
    if (mSkewX != 0)
        turned = turned * Transform{1, 0, std::tan(mSkewX * kRadians), 1, 0, 0};
    const Point moved = turned(pivot);
    const Point place = mPlacedByCorner ? mPosition + pivot : mPosition;
    turned.x = place.x - moved.x;
    turned.y = place.y - moved.y;
    return mTransform = turned;
}

Transform Node::worldTransform() const
{
    Transform world = transform();
    // Parents multiply from the left, as they apply after everything below them.
    for (const Node* node = mParent; node; node = node->mParent)
        world = node->transform() * world;
    return world;
}

Rect Node::boundingBox() const
{
    return boxOf(transform(), mContentSize);
}

bool Node::isShown() const
{
    for (const Node* node = this; node; node = node->mParent)
        if (!node->mVisible)
            return false;
    return true;
}

// --- Colour and opacity ---

void Node::setOpacity(int opacity)
{
    if (mCanFade)
        mOpacity = std::clamp(opacity, 0, 255);
}

void Node::setColor(Color color)
{
    if (mCanFade)
        mColor = color;
}

Shade Node::shaded(const Shade& outer) const
{
    if (!mCanFade)
        return outer;
    constexpr float kFull = 1 / 255.0f;
    // Outer alpha 0.5 and opacity 51 give 0.1.
    return {outer.r * mColor.r * kFull, outer.g * mColor.g * kFull, outer.b * mColor.b * kFull,
            outer.a * mOpacity * kFull};
}

// --- Timers ---

void Node::addTimer(const Callback<float>& callback, float interval, int repeats, float delay)
{
    mHasTimers = true;
    mainScheduler().add(callback, interval, repeats, delay, this);
}

void Node::scheduleUpdate(int priority)
{
    mHasTimers = true;
    // `unscheduleUpdate` has to build the same callback, from the same object and method, to
    // cancel this one.
    mainScheduler().addEveryFrame(Callback<float>(this, &Node::updateTick), priority, this);
}

void Node::unscheduleUpdate()
{
    mainScheduler().cancel(Callback<float>(this, &Node::updateTick));
}

void Node::unscheduleAll()
{
    // Cancelling a single timer leaves the flag set, which costs no more than a needless call
    // here.
    if (std::exchange(mHasTimers, false))
        mainScheduler().cancelAll(this);
}

// --- Actions ---

Action* Node::run(Action* action)
{
    mHasActions = true;
    actions().add(this, action);
    return action;
}

void Node::stopAllActions()
{
    if (std::exchange(mHasActions, false))
        actions().removeAll(this);
    // Outside the flag's test, since `runTimeline` does not set that flag.
    if (mTimelines)
        mTimelines->stop();
}

bool Node::hasActions() const
{
    // The flag is only a quick no; whether actions still run is for `actions()` to say.
    return mHasActions && actions().has(this);
}

// --- Layout ---

Timelines* Node::timelines() const
{
    return mTimelines;
}

void Node::setTimelines(Timelines* timelines)
{
    mTimelines = timelines;
}

void Node::runTimeline(const std::string& name)
{
    if (!mTimelines) // made in code: it has no timelines, but still hears their end
        mTimelines = create<Timelines>(this, nullptr, std::vector<Weak<Node>>());
    mTimelines->run(name);
}

// --- Drawing ---

void Node::visit(Renderer& renderer, const Transform& parent, const Shade& outer)
{
    if (!mVisible)
        return;
    const Shade shade = shaded(outer);
    // Shades multiply downwards, so nothing below could have an alpha above 0 either.
    if (shade.a <= 0)
        return;
    const Transform world = parent * transform();
    // One index serves both loops and relies on the order by z; children with z 0 come after the
    // node's own picture.
    size_t i = 0;
    for (; i < mChildren.size() && mChildren[i]->mZ < 0; ++i)
        mChildren[i]->visit(renderer, world, shade);
    draw(renderer, world, shade);
    for (; i < mChildren.size(); ++i)
        mChildren[i]->visit(renderer, world, shade);
}
