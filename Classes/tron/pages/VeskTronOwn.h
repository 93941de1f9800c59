/*
 * Declares the page that lists the player's trons as cards, in one of several views with a sort
 * order each. Cards are loaded one by one, kept by their position in the stored list and then
 * arranged by view and sort, so the loading, mCards and the two mode fields have to agree.
 */
#pragma once

#include "bases/ListLoader.h"
#include "core/StateWatch.h"
#include "hero/HeroPage.h"
#include "tron/cards/VeskTronOne.h"

#include <array>

class ScrollView;

/// The player's trons, all of them or those of one kind: a tap opens one, its button sells it.
class VeskTronOwn : public HeroPage
{
public:
    VeskTronOwn();

    void send_A16100();

    void bind(Binder& layout) override;
    void onExit() override;

protected:
    void fill() override;

private:
    static constexpr int kView = 500;

    // kViews is the number of views and sizes mMode, so a new view goes before it.
    enum View { kAll, kBattle, kSupport, kViews };
    static constexpr int kEffectButtons = 6;
    static int firstSortOf(int view);

    void updateControls();
    void updateTronListData();
    void loadOneTron(int index);
    void finishLoading();
    void updateTronByViewMode();
    std::vector<Node*> cardsOf(bool support) const;
    void arrange(int view, int sortMode);

    void openTron(VeskTronOne* card);
    void showSellTron(VeskTronOne* card);

    // Changing the view also starts that view at its own first sort, so a sort picked in another
    // view doesn't carry over.
    template <int view> void onModeClicked() { arrange(view, firstSortOf(view)); }
    template <int choice> void onSortButtonClicked();
    void onSort1Clicked();
    void onButtonTronUnlockClicked();

    int mViewMode, mSortMode;
    std::vector<Ref<VeskTronOne>> mCards; // by position in the stored list
    Ref<ListLoader> mLoader = create<ListLoader>();
    StateWatch mTrons;

    Ref<ScrollView> mScrollView;
    Ref<Label> mTronOwnContent;
    Ref<Node> mMsg, mSortButtons1, mSortButtons2, mDescPopup, mButtonTronMakeNode;
    Ref<Button> mButtonTronMake, mButtonTronUnlock;
    Ref<Sprite> mSortIcon1;
    std::array<Ref<Button>, kViews> mMode;
    std::array<Ref<Button>, kEffectButtons> mSort;
    std::array<Ref<Button>, 2> mWearerSort;
};
