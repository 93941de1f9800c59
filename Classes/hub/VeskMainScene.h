#pragma once

#include "engine/scene/Director.h"

class VeskGameMain;
class VeskMainTop;

/// The scene at the bottom of the stack while the player is signed in; every feature's scene is pushed over it.
class VeskMainScene : public Scene
{
public:
    VeskMainScene();
    ~VeskMainScene() override;
    /// Reads the hub's layout.
    bool init() override;
    void bind(Binder& layout) override;
    void onEnter() override;
    void onExit() override;

    VeskGameMain* hub() const { return mGameMain; }

private:
    Ref<VeskMainTop> mVeskMainTop;
    Ref<VeskGameMain> mGameMain;
};
