/*
 * Wires two tabs and reads the layout of the chosen one, telling contents that can also be popups
 * that they are in a tab.
 */
#include "racewar/popups/WarTabPopups.h"

#include "racewar/popups/PopupOrTab.h"

void WarTabPopup::bind(Binder& layout)
{
    TabPopup::bind(layout);
    bindTab(layout, 0, "mTabFirst", "onTabFirstClicked");
    bindTab(layout, 1, "mTabSecond", "onTabSecondClicked");
}

Node* WarTabPopup::makeContents(int tab)
{
    Node* contents = readLayout(mLayouts.at(tab));
    if (auto* popup = dynamic_cast<PopupOrTab*>(contents))
        popup->inTab = true;
    return contents;
}
