/*
 * Runs the menu that chooses the order of a hero list. A tap on an entry closes the menu, shows
 * the new key at once and leaves the sorting to the owner's callback, which the scheduler calls a
 * little later. The owner then reads key(); the menu itself never touches the list.
 */
#include "hero/roster/HeroSortMenu.h"

#include "bases/Tabs.h"
#include "core/Waiting.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Log.h"

namespace
{
constexpr struct {
    const char *text, *icon;
} kOrders[kHeroSortKeys] = {
    {"hero_sort_assign", "img/icon/i-assign-desc.png"},        {"hero_sort_attack", "img/icon/i-hero-att-desc.png"},
    {"hero_sort_defense", "img/icon/i-hero-def-desc.png"},     {"hero_sort_govern", "img/icon/i-hero-pla-desc.png"},
    {"hero_sort_recruit", "img/icon/i-hero-recruit-desc.png"},
};
} // namespace

void HeroSortMenu::bind(Binder& layout)
{
    BIND(layout, mSortLabel, mSortIcon, mSortButtons);
    // Key 0 gets the member with the highest number and the last key gets mSort_1. The handlers
    // below follow the same reversed numbering.
    for (int key = 0; key < kHeroSortKeys; ++key) // the layout numbers them from the last
        layout.member(format("mSort_%d", kHeroSortKeys - key), mSort[key]);
    layout.button("onSortClicked", this, &HeroSortMenu::onSortClicked);
    layout.button("onSortButtonClicked1", this, &HeroSortMenu::onSortButtonClicked<kSortByRecruitment>);
    layout.button("onSortButtonClicked2", this, &HeroSortMenu::onSortButtonClicked<kSortByGovern>);
    layout.button("onSortButtonClicked3", this, &HeroSortMenu::onSortButtonClicked<kSortByDefence>);
    layout.button("onSortButtonClicked4", this, &HeroSortMenu::onSortButtonClicked<kSortByAttack>);
    layout.button("onSortButtonClicked5", this, &HeroSortMenu::onSortButtonClicked<kSortByPost>);
}

void HeroSortMenu::setKey(int key)
{
    // A key outside the table falls back to sorting by post, so kOrders is never read out of
    // bounds. The callback is not run, which lets an owner restore a remembered key without a
    // second sort.
    mKey = key >= 0 && key < kHeroSortKeys ? key : kSortByPost;
    mSortLabel->setText(term(kOrders[mKey].text));
    mSortIcon->setImage(kOrders[mKey].icon);
    chooseSwitch(mSort, mKey);
}

void HeroSortMenu::hide()
{
    mSortButtons->setVisible(false);
}

void HeroSortMenu::onSortClicked()
{
    mSortButtons->setVisible(!mSortButtons->isVisible());
}

void HeroSortMenu::sortByHeroMode(int key)
{
    hide();
    if (key == mKey)
        return;
    // The indicator goes up before the work is scheduled; sorting right here would block the frame
    // that has to draw it.
    waiting().showWaiting();
    setKey(key);
    // The menu outlives its list if need be: the indicator has to go.
    mainScheduler().once(Callback<float>(this, &HeroSortMenu::delaySetHeroSort).holding(), 0);
}

void HeroSortMenu::delaySetHeroSort(float)
{
    mChanged();
    waiting().hideWaiting();
}
