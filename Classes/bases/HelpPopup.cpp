/*
 * Shows tabbed help pages from an XML document that the constructor loads once. A tab button goes
 * through arrangeContents, which draws the help page or hides the help area; an arrow goes through
 * turnTo, which by default redraws only the help page. For a page that exists, both reach
 * showPlace, which stores the tab and page that the next arrow press counts from.
 */
#include "bases/HelpPopup.h"

#include "bases/Tabs.h"
#include "data/DataFiles.h"
#include "data/DataText.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Log.h"

#include <iterator>

HelpPopup::HelpPopup(int tag, int view, const std::string& file, int helpTabs) : Popup(tag, view), mHelpTabs(helpTabs)
{
    loadXmlDoc(mHelp, file);
}

void HelpPopup::bind(Binder& layout)
{
    layout.members("mTab%d", mTab, 0, Binder::Optional);
    BIND(layout, mHelpContents, mHelpImage, mHelpText, mPageNavi, mPageText, mLeftButton, mRightButton);
    layout.button("onCloseClicked", this, &HelpPopup::onCloseClicked);
    layout.button("onTab0Clicked", this, &HelpPopup::onTabClicked<0>);
    layout.button("onTab1Clicked", this, &HelpPopup::onTabClicked<1>);
    layout.button("onTab2Clicked", this, &HelpPopup::onTabClicked<2>);
    layout.button("onTab3Clicked", this, &HelpPopup::onTabClicked<3>);
    layout.button("onLeftButtonClicked", this, &HelpPopup::onArrowClicked<-1>);
    layout.button("onRightButtonClicked", this, &HelpPopup::onArrowClicked<1>);
}

std::string HelpPopup::paragraphsOf(const pugi::xml_node& page)
{
    std::string all;
    // Only the paragraphs after the first get a blank line in front.
    for (const pugi::xml_node text : page.children("text"))
        all += (all.empty() ? "" : "\n\n") + std::string(text.child_value());
    return all;
}

void HelpPopup::arrangeContents(int tab, int page)
{
    chooseTab(mTab, tab);
    // With mHelpTabs at 2, tabs 0 and 1 are read from the file, while tab 2 falls to the derived
    // popup.
    const bool isHelp = tab >= 0 && tab < mHelpTabs;
    setShown(mHelpContents, isHelp);
    if (isHelp)
        arrangeHelpContents(tab, page);
    else
        setShown(mPageNavi, false);
    // Runs last, so that a derived popup can show the arrows again for its own tab after they were
    // hidden above.
    arrangeOwnContents(tab, page);
}

void HelpPopup::arrangeHelpContents(int tab, int page)
{
    const pugi::xml_node chapter = childAt(mHelp.document_element(), "tab", tab);
    const pugi::xml_node content = childAt(chapter, "page", page);
    if (!content)
        return;
    if (const std::string image = content.child_value("image"); isVeskFileExist(image)) {
        mHelpImage->setImage(image);
        shrinkToBox(mHelpImage);
    }
    setText(mHelpText, paragraphsOf(content));
    const auto pages = chapter.children("page");
    showPlace(tab, page, static_cast<int>(std::distance(pages.begin(), pages.end())));
}

void HelpPopup::showPlace(int tab, int page, int pages)
{
    mTabIndex = tab;
    mPageIndex = page;
    setShown({mLeftButton, mRightButton}, true);
    // Of 3 pages, page 0 turns off the left arrow and page 2 the right one, as 2 + 1 isn't below
    // 3.
    setEnabled(mLeftButton, page > 0);
    setEnabled(mRightButton, page + 1 < pages);
    setText(mPageText, format("%d/%d", page + 1, pages));
    setShown({mPageNavi, mPageText}, pages > 1);
}
