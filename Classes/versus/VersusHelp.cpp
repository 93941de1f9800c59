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

bool VersusHelp::requestHelpData()
{
    const HttpResponse response = fetchBoard("vsevent");
    if (response.hostUnknown)
        commonErrorPopup1("900");
    if (!response.succeeded || !isBoard(response.body))
        return false;
    mPages = readBoard(std::string_view(response.body).substr(0, kMostBytes));
    mPages.resize(std::min(mPages.size(), kMostPages));
    for (BoardRow& page : mPages)
        page.body.resize(std::min(page.body.size(), kMostBodyBytes));
    return !mPages.empty();
}

void VersusHelp::show()
{
    if (mPages.empty() && !requestHelpData())
        return mNoHelp->setVisible(true);
    mPictures->fetch(mPages, false, {this, &VersusHelp::setCurrentHelpContent});
}

void VersusHelp::hide()
{
    mPictures->stop();
    mHelpNode->setVisible(false);
    mNoHelp->setVisible(false);
}

void VersusHelp::setCurrentHelpContent()
{
    mHelpNode->setVisible(true);
    for (size_t page = 0; page < mHelpTab.size(); ++page) {
        mHelpTab[page]->setVisible(page < mPages.size());
        mHelpTab[page]->setTitles(page < mPages.size() ? mPages[page].title : "");
    }
    chooseTab(mHelpTab, static_cast<int>(mPage));
    mBoard->prepare();
    mBoard->show(mPages[mPage], mPictures->pathOf(mPage));
}

void VersusHelp::onHelpTabClicked(Object* sender)
{
    if (mPages.empty())
        return;
    mPage = sender == mHelpTab[1].get() && mPages.size() > 1 ? 1 : 0;
    setCurrentHelpContent();
}
