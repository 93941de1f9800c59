#pragma once

#include "engine/controls/ScrollView.h"
#include "hero/HeroPage.h"

#include <vector>

/// Every unique and every special hero of the game, with those lit that the player has collected ("C16064").
class VeskHeroCollection : public HeroPage
{
public:
    void bind(Binder& layout) override;

private:
    struct Shelf {
        int category;
        float roomBelowHeader;
        const char *cell, *text;
        Ref<Node> header;
        Ref<Label> title;
    };

    void fill() override;
    static std::vector<Node*> cellsOf(const Shelf& shelf, const std::vector<int>& ids);

    Shelf mUnique{1, 14, "ccb/hero/VeskHeroCollectionUniqueOne", "hero_collect_unique"};
    Shelf mSpecial{2, 8, "ccb/hero/VeskHeroCollectionOne", "hero_collect_special"};
    Ref<ScrollView> mScrollView;
    bool mFilled = false;
};
