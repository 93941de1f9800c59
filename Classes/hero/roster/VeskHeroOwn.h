#pragma once

#include "bases/ListLoader.h"
#include "core/StateWatch.h"
#include "engine/controls/ScrollView.h"
#include "hero/HeroPage.h"
#include "hero/VeskHeroOneSmall.h"
#include "hero/roster/HeroSortMenu.h"

#include <map>
#include <vector>

/// The empire's heroes in a row, those on duty or those in reserve; after them the free slots and one that is for sale.
class VeskHeroOwn : public HeroPage
{
public:
    VeskHeroOwn();
    void bind(Binder& layout) override;
    void onExit() override;

private:
    void fill() override;
    std::vector<int> listedHeroes() const;
    void updateHeroListData();
    void loadOneHero(int place);
    Node* heroCard(int index);
    Node* slotCard(const char* layout);
    void loaded();
    void arrangeCards();
    /// Remembers the place of both lists, which share one view.
    void rememberPlace();
    void returnToPlace();
    void sorted();
    void updateViewMode();

    template <bool reserve> void onModeClicked();
    void onViewClicked();
    void openHero(int index);
    void send_A16019(int index);

    VeskHeroScene::RosterMemory mState;
    StateWatch mHeroes;
    std::vector<int> mOrder;
    std::map<int, Ref<VeskHeroOneSmall>> mHeroCards;
    std::vector<Node*> mSlotCards;
    Ref<ListLoader> mLoader;
    Ref<HeroSortMenu> mSort;

    Ref<ScrollView> mScrollView;
    Ref<Label> mHeroOwnContent, mViewLabel;
    Ref<Sprite> mViewIcon;
    std::array<Ref<Button>, 2> mMode;
};
