/*
 * Adds two tabs of its own to the base popup's pages, one of them a scrolling level table with a
 * row of system icons above it. Filling finds the table inside the scroll view and numbers the
 * icons; a click on an icon, or opening the levels tab, then goes through onSystemIconClicked,
 * which fills the table.
 */
#include "system/help/VeskSystemHelpPopup.h"

#include "bases/Fill.h"
#include "data/DataSystem.h"
#include "engine/layouts/Layout.h"
#include "system/SystemRecord.h"

void VeskSystemHelpPopup::bind(Binder& layout)
{
    HelpPopup::bind(layout);
    BIND(layout, mModuleContents, mLevelContents, mScrollView);
    layout.members("mVeskSystemIcon%d", mIcons);
}

void VeskSystemHelpPopup::fill()
{
    for (Node* content : mScrollView->container()->children())
        if (auto* table = dynamic_cast<VeskSystemHelpLevelContent*>(content))
            mLevelContent = table;
    int id = 0;
    for (GlowIcon* icon : mIcons) {
        // Counts missing icons too, so an icon's id always follows from its place in the layout.
        ++id;
        if (!icon)
            continue;
        icon->id = id;
        icon->setIcon(systemIcon(id));
        icon->setChosenCallback({this, &VeskSystemHelpPopup::onSystemIconClicked});
    }
}

void VeskSystemHelpPopup::arrangeOwnContents(int tab, int page)
{
    setShown(mModuleContents, tab == kModules);
    setShown(mLevelContents, tab == kLevels);
    if (tab == kLevels)
        onSystemIconClicked(page == 0 ? 1 : page);
}

void VeskSystemHelpPopup::onSystemIconClicked(int systemId)
{
    for (GlowIcon* icon : mIcons)
        if (icon)
            icon->playGlowAni(icon->id == systemId);
    if (systemId < 1 || systemId > std::ssize(mIcons) || !mLevelContent)
        return;
    mLevelContent->show(DataSystem::getXmlNodeByID(systemId));
    mScrollView->setContentSize(mLevelContent->contentSize());
    // The table's height is known only after show(). A view of 500 and a table of 800 give -300,
    // which brings the table's top into view.
    mScrollView->setOffset({0, mScrollView->viewSize().height - mLevelContent->contentSize().height});
}
