#pragma once

#include "bases/ResultPopup.h"

#include <array>

/// Announces the empire's new level and what it brings.
class VeskLevelupColonyPopup : public ResultPopup
{
public:
    VeskLevelupColonyPopup() : ResultPopup(tags::VeskLevelupColonyPopup) {}
    void setLevelData(int level);
    void bind(Binder& layout) override;
    bool blocksScene() const override { return false; }

protected:
    void fill() override;
    void appeared() override;
    void goOn() override;

private:
    /// The rewards that the level grants stand together in the middle.
    void closeGaps();

    static constexpr int kRows = 4;
    std::vector<Point> mPlaces; // as laid out
    Ref<Label> mMsg;
    std::array<Ref<Node>, kRows> mRewardNode;
    std::array<Ref<Label>, kRows> mName, mNum;
};
