#pragma once

#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"
#include "hero/HeroRecord.h"

#include <array>

/// The sort button of a hero list with its menu, as the layout template "hero-sort" lays them out.
class HeroSortMenu : public Object
{
public:
    /// The callback runs a frame after another order was chosen, behind the waiting indicator.
    explicit HeroSortMenu(const Callback<>& changed) : mChanged(changed) {}

    void bind(Binder& layout) override;
    int key() const { return mKey; }
    void setKey(int key);
    void hide();

private:
    void onSortClicked();
    template <int key> void onSortButtonClicked() { sortByHeroMode(key); }
    void sortByHeroMode(int key);
    void delaySetHeroSort(float dt);

    int mKey = 0;
    Callback<> mChanged;
    Ref<Label> mSortLabel;
    Ref<Sprite> mSortIcon;
    Ref<Node> mSortButtons;
    std::array<Ref<Button>, kHeroSortKeys> mSort;
};
