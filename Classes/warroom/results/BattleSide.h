#pragma once

#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"
#include "warroom/results/BattleResult.h"

/// One of a battle's two opponents with its losses, as the layout template "battle-side" lays it out.
class BattleSide
{
public:
    /// `side` is "My" or "Target".
    void bind(Binder& layout, const std::string& side);
    /// Race 0 has no emblem.
    void show(int race, const std::string& name, const std::string& level, const Losses& losses) const;

private:
    Ref<Sprite> mRaceIcon;
    Ref<Label> mName, mLevel, mLostPer, mLostTotal;
    Ref<Node> mLostBar;
};
