#pragma once

#include "bases/ListLoader.h"
#include "hero/HeroPage.h"
#include "tron/cards/VeskExterOne.h"

#include <map>

class ScrollView;

/// The exters that are fitted to no tron; a tap offers to destroy one.
class VeskExterOwn : public HeroPage
{
public:
    VeskExterOwn();

    void bind(Binder& layout) override;
    void onExit() override;

protected:
    void fill() override;

private:
    void updateSortIcon();
    void updateExterListData();
    void loadOneExter(int position);
    void placeCards();
    void onSort1Clicked();

    void onSelectExter(VeskExterOne* card);
    void send_A16113(int64_t exterId);
    void send_A16100();

    bool mAscending;
    std::vector<int> mShownIndexes;
    std::map<int, Ref<VeskExterOne>> mCards; // by position in the stored list
    Ref<ListLoader> mLoader = create<ListLoader>();

    Ref<ScrollView> mScrollView;
    Ref<Node> mMsg;
    Ref<Label> mExterOwn;
    Ref<Button> mSort1;
    Ref<Sprite> mSortIcon1;
};
