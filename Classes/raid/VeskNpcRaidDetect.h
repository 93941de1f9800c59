#pragma once

#include "core/VeskModalLayer.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"

class VeskWarGuide;

/// A battle has revealed a raid boss: the alarm, the boss's story, and then the list of raids in place of the battle.
class VeskNpcRaidDetect : public VeskModalLayer
{
public:
    /// Set before it enters; -1 leaves picture and name as they are laid out.
    int raidBossId = -1;

    void bind(Binder& layout) override;
    void onEnter() override;
    void onExit() override;
    void timelineEnded(const std::string& name) override;

private:
    void showScenario();
    void showNextScenario();
    void leaveForRaids();

    int sceneIndex = 0;
    Weak<VeskWarGuide> storyOverlay;
    Ref<Label> mBossName;
    Ref<Sprite> mBossImg, mBgOverlay;
};
