#pragma once

#include "core/Store.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"

/// How much of a side's strength a battle took; a ship weighs its hull's energy.
struct Losses {
    int64_t lost = 0, total = 0;

    /// Adds up "m_fleet" or "t_fleet". The parts of a monster have no hulls: `byHull` false.
    static Losses of(const JsonView& fleets, bool byHull = true);
    int percent() const;
};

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
