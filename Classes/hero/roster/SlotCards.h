#pragma once

#include "bases/ListCell.h"
#include "hero/VeskHeroScene.h"

/// A card that stands in the own list after the heroes.
class HeroSlotCard : public ListCell
{
public:
    HeroSlotCard() : ListCell(401) {}
    void setSlot(VeskHeroScene* scene, bool reserve);

protected:
    Weak<VeskHeroScene> mScene;
    bool mReserve = false;
};

/// A free slot: one on duty leads to the recruitment, one in reserve explains itself.
class VeskHeroEmpty : public HeroSlotCard
{
public:
    void bind(Binder& layout) override;

private:
    void fill() override;
    void onButtonMiniBuyHeroClicked();

    Ref<Node> mIconPlus, mImage;
};

/// Sells one more slot.
class VeskHeroUnlock : public HeroSlotCard
{
public:
    void bind(Binder& layout) override;

private:
    void onButtonUnlockHeroClicked();
};
