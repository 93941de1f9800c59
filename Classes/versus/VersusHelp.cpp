/*
 * Fetches the help board and shows its pages with their pictures. The pages are static, so once an
 * answer has filled them later calls of show skip the fetch. Otherwise show asks, boardArrived
 * takes the answer in, and hide calls off whatever is still awaited.
 */
#include "versus/VersusHelp.h"

#include "announcement/BoardFile.h"
#include "announcement/BoardText.h"
#include "bases/Tabs.h"
#include "core/Dialogs.h"
#include "engine/layouts/Layout.h"

namespace
{
constexpr size_t kMostPages = 2, kMostBytes = 8191, kMostBodyBytes = 4095;
} // namespace

void VersusHelp::bind(Binder& layout)
{
    mBoard->bind(layout);
    BIND(layout, mHelpNode, mNoHelp);
    layout.members("mHelpTab%d", mHelpTab);
    layout.button("onHelpTabClicked", this, &VersusHelp::onHelpTabClicked);
}

void VersusHelp::show()
{
    if (!mPages.empty())
        return showPages();
    mAwaitsBoard = true;
    fetchBoard("vsevent", {this, &VersusHelp::boardArrived});
}

void VersusHelp::boardArrived(const HttpResponse& response)
{
    // hide clears the flag, so an answer that comes after the tab was left is dropped and the next
    // show asks again.
    if (!std::exchange(mAwaitsBoard, false))
        return;
    if (response.hostUnknown)
        commonErrorPopup1("900");
    if (response.succeeded && isBoard(response.body))
        mPages = readBoard(std::string_view(response.body).substr(0, kMostBytes));
    // The minimum matters because resize can also grow: without it a single page would be joined
    // by an empty one.
    mPages.resize(std::min(mPages.size(), kMostPages));
    for (BoardRow& page : mPages)
        page.body.resize(std::min(page.body.size(), kMostBodyBytes));
    if (mPages.empty())
        mNoHelp->setVisible(true);
    else
        showPages();
}

void VersusHelp::showPages()
{
    // The text is shown without waiting for pictures; pictureArrived draws the page again when one
    // comes.
    mPictures->fetch(mPages, {this, &VersusHelp::pictureArrived});
    setCurrentHelpContent();
}

void VersusHelp::pictureArrived(size_t page)
{
    // A reader who has scrolled down isn't disturbed by a redraw, and a picture for the other page
    // needs none.
    if (page == mPage && mBoard->isAtTop())
        setCurrentHelpContent();
}

void VersusHelp::hide()
{
    mAwaitsBoard = false;
    mPictures->stop();
    mHelpNode->setVisible(false);
    mNoHelp->setVisible(false);
    mBoard->prepare();
}

// Needs at least one page, which its callers make sure of, since mPages[mPage] is read unchecked.
void VersusHelp::setCurrentHelpContent()
{
    mHelpNode->setVisible(true);
    for (size_t page = 0; page < mHelpTab.size(); ++page) {
        mHelpTab[page]->setVisible(page < mPages.size());
        mHelpTab[page]->setTitles(page < mPages.size() ? mPages[page].title : "");
    }
    chooseTab(mHelpTab, static_cast<int>(mPage));
    mBoard->show(mPages[mPage], mPictures->pathOf(mPage));
}

void VersusHelp::onHelpTabClicked(Object* sender)
{
    if (mPages.empty())
        return;
    mPage = sender == mHelpTab[1].get() && mPages.size() > 1 ? 1 : 0;
    setCurrentHelpContent();
}
