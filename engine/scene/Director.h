#pragma once

#include "engine/scene/Node.h"

#include <functional>
#include <vector>

/// The root of what is on stage. Its tag is data: it names the kind of scene.
class Scene : public Node
{
public:
    Scene();
    /// A scene that holds one screen.
    static Scene* holding(Node* screen, int tag = kNoTag);
};

enum class FitPolicy { FixedWidth, FixedHeight };

/// Which scene is on stage, and the order of a frame.
class Director
{
public:
    /// The scene on stage; while an exchange is under way still the old one.
    Scene* running() const { return mRunning; }

    // Carried out at the beginning of the next frame. Several in one callback add up, and only the scene that ends on
    // top enters.
    void run(Scene* scene) { replace(scene); }
    void replace(Scene* scene);
    void push(Scene* scene);
    void pop();
    void popToRoot();
    void end();
    bool isEnding() const { return mEnding; }
    /// Another scene than the running one may begin the next frame.
    bool isChanging() const { return mChanged; }
    int stackSize() const { return static_cast<int>(mStack.size()); }
    /// On stage or covered; what a callback keeps alive may have left.
    bool isOnStack(const Node* scene) const;

    /// Points after fitting the design area to the window; origin (0, 0).
    Size size() const { return mSize; }
    /// The design area is fitted to the window's pixels; the scenes follow when that changes its size.
    void setDesign(Size design, FitPolicy policy);
    void setPixels(Size pixels);
    Size pixels() const { return mPixels; }
    /// Pixels per point.
    float pixelScale() const { return mSize.width > 0 ? mPixels.width / mSize.width : 1; }

    /// Lets `dt` seconds pass for everything on stage. `draw` is called at its place in the frame.
    void frame(float dt, const std::function<void()>& draw = {});
    /// Leaves all scenes, for the end and between tests.
    void clear();

private:
    void applyChanges();
    void fit();

    std::vector<Ref<Scene>> mStack; // as it will be
    Ref<Scene> mRunning;
    std::vector<Ref<Scene>> mLeaving; // off the stack, still to be cleaned up
    Size mDesign{1136, 640}, mPixels{1136, 640}, mSize{1136, 640};
    FitPolicy mPolicy = FitPolicy::FixedWidth;
    bool mChanged = false;
    bool mEnding = false;
};

Director& director();

/// The running scene, or null.
inline Scene* runningScene()
{
    return director().running();
}
inline Size windowSize()
{
    return director().size();
}
