#pragma once

#include "engine/drawing/Label.h"
#include "engine/drawing/NinePatch.h"
#include "hero/HeroRecord.h"

// Parts that the small and the large hero card show alike.

/// On a planet, in a fleet, in hyper research or on an expedition.
bool isOnDuty(HeroStatus status);
/// The sign of the post; an empty ring for a hero who has none.
const char* dutyFlag(HeroStatus status);

/// The coloured strip that says where a hero is.
class StatusBanner
{
public:
    void bind(Binder& layout);
    /// A status without a banner of its own leaves the strip away.
    void show(HeroStatus status) const;

private:
    Ref<NinePatch> mStatusBanner;
    Ref<Label> mHeroStatusText;
};

constexpr const char *kEmptySupportSlot = "hero/small/sa_0.png", *kEmptyBattleSlot = "hero/small/ta_0.png";
constexpr Color kSpecialtyColor{255, 214, 52}, kWhite{255, 255, 255};
