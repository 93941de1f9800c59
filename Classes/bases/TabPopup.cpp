/*
 * Turns a press on a bound button into a tab number by comparing pointers, then rebuilds the
 * contents node for that tab.
 */
#include "bases/TabPopup.h"

#include "bases/Tabs.h"
#include "engine/layouts/Layout.h"

void TabPopup::bind(Binder& layout)
{
    BIND(layout, mContents);
    layout.button("onCloseClicked", this, &TabPopup::onCloseClicked);
}

void TabPopup::bindTab(Binder& layout, int tab, const std::string& name, const std::string& handler)
{
    // Tabs may be bound in any order: binding tab 2 first grows the row to three.
    if (tab >= std::ssize(mTabs))
        mTabs.resize(tab + 1);
    layout.member(name, mTabs[tab]);
    layout.button(handler, this, &TabPopup::onTabClicked);
}

void TabPopup::showTab(int tab)
{
    mTab = tab;
    chooseTab(mTabs, tab);
    mContents->removeAllChildren();
    mShown = makeContents(tab);
    if (mShown)
        mContents->addChild(mShown);
}

void TabPopup::onTabClicked(Object* sender)
{
    for (int tab = 0; tab < std::ssize(mTabs); ++tab)
        if (sender && mTabs[tab].get() == sender)
            return tabPressed(tab);
}
