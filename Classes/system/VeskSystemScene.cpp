/*
 * Switches between two pages that are read from layouts of their own and opens the help popup. The
 * tab buttons only ask for a page; makePage then picks the layout by mode, and updateTab reads
 * mode() to set the header and the help button. Opening the help is static, so the modules page
 * and the system popup use it without holding the scene.
 */
#include "system/VeskSystemScene.h"

#include "bases/Tabs.h"
#include "core/Popups.h"
#include "core/Waiting.h"
#include "engine/layouts/Layout.h"
#include "system/help/VeskSystemHelpPopup.h"

namespace
{
constexpr int kView = 800;
} // namespace

VeskSystemScene::VeskSystemScene() : FeatureScene("ccb/research/VeskSystem", kView) {}

void VeskSystemScene::bind(Binder& layout)
{
    FeatureScene::bind(layout);
    BIND(layout, mTab, mTab2, mHelpButton);
    layout.button("onTabClicked", this, &VeskSystemScene::onTabClicked);
    layout.button("onTab2Clicked", this, &VeskSystemScene::onTab2Clicked);
    layout.button("onHelpButtonClicked", this, &VeskSystemScene::onHelpButtonClicked);
}

Node* VeskSystemScene::makePage(int mode)
{
    return readLayout(mode == kModules ? "ccb/research/VeskSystemModule" : "ccb/research/VeskSystemOwn");
}

void VeskSystemScene::fill()
{
    waiting().disableTouchForAWhile(); // while it appears
}

void VeskSystemScene::updateTab()
{
    chooseTab({mTab, mTab2}, mode());
    showBack(false);
    showSubTitle("", {mTab, mTab2});
    const bool helps = mode() != kModules; // that page has help of its own
    if (mHelpButton)
        setShown(mHelpButton->parent(), helps); // there is none while the layout can't be read
    setEnabled(mHelpButton, helps);
}

void VeskSystemScene::onHelpButtonClicked()
{
    showSystemHelpPopup(VeskSystemHelpPopup::kPages, 0);
}

void VeskSystemScene::showSystemHelpPopup(int tab, int parameter)
{
    // A layout that can't be read opens nothing. The tab is arranged last, once the popup has been
    // added.
    if (auto* popup = readLayout<VeskSystemHelpPopup>("ccb/research/VeskSystemHelpPopup")) {
        popups().addModalPopup(popup);
        popup->arrangeContents(tab, parameter);
    }
}
