#pragma once

#include "core/Store.h"
#include "engine/drawing/Sprite.h"
#include "player/VeskTitleIconSmall.h"

#include <string>

/// The race emblem and the title badge of an empire in one of the league's lists.
class EmpireSigns
{
public:
    enum Emblem { kNano, kBig };

    /// `number` follows the members' names, where a layout has several.
    void bind(Binder& layout, Emblem emblem, const std::string& number = "");
    void show(const JsonView& empire) const;

private:
    Emblem mEmblem = kNano;
    Ref<Sprite> mRaceIcon;
    Ref<VeskTitleIconSmall> mTitleIconSmall;
};

/// Records and winners call it "race", the members of a group "r_id".
int raceOf(const JsonView& empire);
std::string nameOf(const JsonView& empire);
/// "Halcyon(Lv.31)"
std::string nameAndLevelOf(const JsonView& empire);
/// "31 Lv."
std::string levelOf(const JsonView& empire);
