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
    /// Pressed by the back key in the running replay while the campaign's cards lie over it; null for nothing.
    static void setCardPopupExit(const Callback<>& exit);

    void onEnter() override;
    void onExit() override;

private:
    WarReplay mReplay;
    Weak<VeskWarProcess> mScreen;
};
