/*
 * Declares a popup that is given a level and fills in, appears and goes on through the steps of
 * ResultPopup, without blocking the scene.
 */
#pragma once

#include "core/ResultPopup.h"

#include <array>

/// Announces the empire's new level and what it brings.
class VeskLevelupColonyPopup : public ResultPopup
{
public:
    VeskLevelupColonyPopup() : ResultPopup(20, 0) {}
    void setLevelData(int level);
    void bind(Binder& layout) override;
    bool blocksScene() const override { return false; }

protected:
    void fill() override;
    void appeared() override;
    void goOn() override;

private:
    // Sizes the three arrays below alike.
    static constexpr int kRows = 4;
    Ref<Label> mMsg;
    std::array<Ref<Node>, kRows> mRewardNode;
    std::array<Ref<Label>, kRows> mName, mNum;
};
