/*
 * Joins an exchange strip to two tab buttons and redraws the strip for the chosen tab.
 */
#include "store/exchange/ExchangePage.h"

#include "bases/FeatureScene.h"
#include "engine/layouts/Layout.h"

// The strip's callback goes through a virtual method, so a derived page's updateData is the one
// that runs.
ExchangePage::ExchangePage(const ExchangeRules& rules)
    : mStrip(create<ExchangeStrip>(rules, Callback<>(this, &ExchangePage::updateData)))
{
}

template <int tab> void ExchangePage::onTabClicked()
{
    mTab = tab;
    // Tabs count from 1 and the buttons' array from 0, so tab 2 is button 1.
    chooseTab(mTabs, mTab - 1);
    updateData();
}

void ExchangePage::bind(Binder& layout)
{
    mStrip->bind(layout);
    layout.members("mTab%d", mTabs);
    layout.button("onTab0Clicked", this, &ExchangePage::onTabClicked<1>);
    layout.button("onTab1Clicked", this, &ExchangePage::onTabClicked<2>);
    chooseTab(mTabs, mTab - 1);
}

void ExchangePage::updateData()
{
    mStrip->show(mTab);
}

bool ExchangePage::leave()
{
    auto* scene = sceneAs<FeatureScene>();
    if (scene)
        scene->goHome();
    // The pointer turns into the result: false if the page isn't in a feature scene.
    return scene;
}
