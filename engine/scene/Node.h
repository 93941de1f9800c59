#pragma once

#include "engine/objects/Callback.h"
#include "engine/scene/Geometry.h"
#include "engine/time/Scheduler.h"

#include <string>
#include <vector>

class Action;
class Renderer;
class Timelines;

/// An element of the scene tree: place, children, tags, timers and actions.
///
/// A subclass that overrides `onEnter` or `onExit` calls the base first and then takes its own steps; one that calls
/// nothing is drawn but never runs, nor does anything below it.
class Node : public Object
{
public:
    static constexpr int kNoTag = -1;

    Node();
    ~Node() override;
    virtual bool init() { return true; }

    // --- Tree ---
    /// A child that still has a parent is moved. On a running parent it has entered when the call returns.
    void addChild(Node* child) { addChild(child, child ? child->z() : 0); }
    void addChild(Node* child, int z) { addChild(child, z, child ? child->tag() : kNoTag); }
    virtual void addChild(Node* child, int z, int tag);
    /// With clean-up the timers and actions of the subtree end; without it they go on at the next enter.
    void removeChild(Node* child, bool cleanUp = true);
    void removeFromParent(bool cleanUp = true);
    virtual void removeAllChildren(bool cleanUp = true);
    void removeChildByTag(int tag, bool cleanUp = true) { removeChild(childByTag(tag), cleanUp); }

    /// In order of z, then insertion. Copy it before a walk that may change the tree.
    const std::vector<Ref<Node>>& children() const { return mChildren; }
    Node* childByTag(int tag) const;
    /// The first of that class.
    template <class T> T* childByTag(int tag) const
    {
        for (const Ref<Node>& child : mChildren)
            if (T* found = child->tag() == tag ? dynamic_cast<T*>(child.get()) : nullptr)
                return found;
        return nullptr;
    }
    Node* parent() const { return mParent; }
    /// A child of `root`, or of one of its descendants; the root itself does not count.
    bool isInside(const Node* root) const;

    /// Called before the child enters, and with null after it has exited.
    virtual void setParent(Node* parent) { mParent = parent; }

    int z() const { return mZ; }
    void setZ(int z);
    int tag() const { return mTag; }
    void setTag(int tag) { mTag = tag; }

    /// Marks for the tutorial guide, which finds elements by them. A node whose screen or guide tag is set posts a
    /// notice on enter and on exit ("node_enter", "node_exit"), with itself as object.
    virtual int screenTag() const { return mScreenTag; }
    virtual int guideTag() const { return mGuideTag; }
    virtual int paramTag() const { return mParamTag; }
    virtual void setScreenTag(int tag) { mScreenTag = tag; }
    virtual void setGuideTag(int tag) { mGuideTag = tag; }
    virtual void setParamTag(int tag) { mParamTag = tag; }

    /// The name the layout gave it; for logs and tests.
    const std::string& name() const { return mName; }
    void setName(std::string name) { mName = std::move(name); }
    /// The handler that the layout connects it with.
    const std::string& handlerName() const { return mHandlerName; }
    void setHandlerName(std::string name) { mHandlerName = std::move(name); }

    // --- Stage ---
    bool isRunning() const { return mRunning; }
    virtual void onEnter();
    virtual void onExit();
    /// Ends the timers and actions of the subtree.
    virtual void cleanUp();

    // --- Place ---
    Point position() const { return mPosition; }
    virtual void setPosition(Point position);
    void setPosition(float x, float y) { setPosition(Point{x, y}); }
    float scaleX() const { return mScaleX; }
    float scaleY() const { return mScaleY; }
    float scale() const { return mScaleX; }
    void setScale(float scale) { setScale(scale, scale); }
    virtual void setScale(float x, float y);
    /// Degrees, clockwise.
    float rotation() const { return mRotation; }
    virtual void setRotation(float degrees);
    void setSkewX(float degrees);
    Point anchor() const { return mAnchor; }
    virtual void setAnchor(Point anchor);
    void setAnchor(float x, float y) { setAnchor(Point{x, y}); }
    Size contentSize() const { return mContentSize; }
    virtual void setContentSize(Size size);
    /// Layers and scroll views are placed by their lower left corner: the anchor is only their pivot.
    void setPlacedByCorner(bool byCorner);
    bool isPlacedByCorner() const { return mPlacedByCorner; }

    /// Turns this node's points into its parent's, and into the window's.
    const Transform& transform() const;
    Transform worldTransform() const;
    Point toWorld(Point local) const { return worldTransform()(local); }
    Point toLocal(Point world) const { return worldTransform().inverse()(world); }
    /// In the parent's points, turned and scaled.
    Rect boundingBox() const;

    bool isVisible() const { return mVisible; }
    virtual void setVisible(bool visible) { mVisible = visible; }
    /// Neither it nor an ancestor is hidden.
    bool isShown() const;

    // --- Colour and opacity: a capability. All that draws has it, a plain node has not and ignores both. ---
    bool canFade() const { return mCanFade; }
    /// Makes a group fade with all that is in it.
    void setCanFade(bool canFade) { mCanFade = canFade; }
    int opacity() const { return mOpacity; }
    virtual void setOpacity(int opacity);
    Color color() const { return mColor; }
    virtual void setColor(Color color);

    // --- Timers: they wait while the node is off the stage ---
    template <class T>
    void schedule(void (T::*method)(float), float interval = 0, int repeats = kForever, float delay = -1)
    {
        addTimer(Callback<float>(static_cast<T*>(this), method), interval, repeats, delay);
    }
    template <class T> void scheduleOnce(void (T::*method)(float), float delay) { schedule(method, 0, 1, delay); }
    template <class T> void unschedule(void (T::*method)(float))
    {
        mainScheduler().cancel(Callback<float>(static_cast<T*>(this), method));
    }
    /// Calls `update` each frame, smaller priority first.
    void scheduleUpdate(int priority = 0);
    void unscheduleUpdate();
    virtual void update(float dt) {}
    void unscheduleAll();

    // --- Actions: new ones run beside those that run ---
    Action* run(Action* action);
    /// Also ends the layout's timeline that runs on this node, without a report.
    void stopAllActions();
    bool hasActions() const;

    // --- Layout ---
    /// The timeline manager of a layout's root, or null.
    Timelines* timelines() const;
    void setTimelines(Timelines* timelines);
    /// Runs a timeline of the own layout; its end is told to `timelineEnded`.
    void runTimeline(const std::string& name);
    /// The end of a timeline, told from the frame loop.
    virtual void timelineEnded(const std::string& name) {}

    /// How it goes along when the window changes its shape. The layout says so, or code that places it. See ResizeRules.h.
    struct Hanging {
        enum class Fit : uint8_t { Unknown, Parts, Cover, Contain };
        Point corner, size; // their shares of what the parent grows by
        Fit fit = Fit::Unknown;
    };
    Hanging& hanging() { return mHanging; }

    // --- Drawing ---
    /// Draws the subtree: children below z 0, then the node's own picture, then the others.
    virtual void visit(Renderer& renderer, const Transform& parent, const Shade& shade);
    virtual void draw(Renderer& renderer, const Transform& world, const Shade& shade) {}
    /// The subtree's shade: the outer one and the node's own.
    Shade shaded(const Shade& outer) const;

protected:
    void markMoved() { mMoved = true; }

private:
    friend class Actions;
    friend class Director;

    void addTimer(const Callback<float>& callback, float interval, int repeats, float delay);
    void updateTick(float dt) { update(dt); }
    void insertSorted(const Ref<Node>& child);
    /// Each call to `onEnter` is followed by exactly one to `onExit`, whatever happens during the walks.
    void enterStage();
    void leaveStage();

    std::vector<Ref<Node>> mChildren;
    Node* mParent = nullptr;
    Ref<Timelines> mTimelines;
    std::string mName, mHandlerName;

    Point mPosition;
    Point mAnchor;
    Size mContentSize;
    float mScaleX = 1, mScaleY = 1, mRotation = 0, mSkewX = 0;
    mutable Transform mTransform;
    mutable bool mMoved = true;

    int mZ = 0;
    int mTag = kNoTag, mScreenTag = kNoTag, mGuideTag = kNoTag, mParamTag = kNoTag;
    int mOpacity = 255;
    Color mColor;
    bool mVisible = true;
    bool mCanFade = false;
    bool mPlacedByCorner = false;
    bool mStaged = false;
    bool mRunning = false;
    bool mHasTimers = false;
    bool mHasActions = false;
    uint32_t mStagePass = 0; // counts the enters
    uint64_t mOrder = 0;     // of insertion
    Hanging mHanging;
};
