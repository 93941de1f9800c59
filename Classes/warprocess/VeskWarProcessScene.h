#pragma once

#include "engine/scene/Director.h"
#include "warprocess/WarReplay.h"

class VeskWarProcess;

/// Replays the stored battle: `director().replace(create<VeskWarProcessScene>(kWarOfRaces))`.
class VeskWarProcessScene : public Scene
{
public:
    explicit VeskWarProcessScene(int warType, WarReplay replay = {});

    /// The replay screen of the running scene, if it has one.
    static VeskWarProcess* runningScreen();

    void onEnter() override;
    void onExit() override;

private:
    WarReplay mReplay;
    Weak<VeskWarProcess> mScreen;
};
