#pragma once

#include "engine/drawing/NinePatch.h"

#include <cstdint>

/// The player's power against an enemy's, as the layout template "power-bar" lays it out: from the middle a bar reaches
/// to the side of the stronger one, by as much as the weaker one lies below their average.
class PowerBar
{
public:
    void bind(Binder& layout);
    /// The player's bar grows in; the enemy's just stands there.
    void show(int64_t own, int64_t enemy, float growSeconds = 1.5f);

private:
    Ref<NinePatch> mVsCurBarLeft, mVsCurBarRight;
};
