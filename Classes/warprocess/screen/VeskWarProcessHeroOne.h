#pragma once

#include "engine/drawing/Label.h"
#include "engine/drawing/NinePatch.h"
#include "engine/drawing/Sprite.h"
#include "engine/scene/Layer.h"
#include "warprocess/timeline/WarRecord.h"

/// A hero's portrait at the edge of the battle; dark while the hero has no fleet.
class VeskWarProcessHeroOne : public Layer
{
public:
    /// Whose pictures the image id names.
    enum class Portrait { Hero, Npc, Conquest };

    void setHero(const WarHeroEntry& hero, Portrait portrait);
    /// 0 for an empty slot.
    int heroImage() const { return std::max(0, mHero.image); }
    void enableHero() { darken(false); }
    void disableHero() { darken(true); }
    void updateData();

    void onEnter() override;

protected:
    void bind(Binder& layout) override;

private:
    void darken(bool dark);
    void showPortrait(Sprite* sprite) const;

    Ref<Sprite> mHeroImg, mHeroSkillImg, mHeroGrade, mEmptyImage;
    Ref<Label> mHeroLevel;
    Ref<NinePatch> mDark;

    WarHeroEntry mHero{.image = -1};
    Portrait mPortrait = Portrait::Hero;
};
