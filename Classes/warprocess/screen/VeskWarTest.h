#pragma once

#include "core/VeskModalLayer.h"

/// For developers: replays the battle of the two test files in the data folder.
class VeskWarTest : public VeskModalLayer
{
public:
    static void forceTestWar();

    void bind(Binder& layout) override;
    void onEnter() override;
    void onExit() override;

private:
    void onCloseClicked();
    void onClickTestBattleStart();
};
