/*
 * Builds the three tabs from their layouts and applies what the opener asked for; init fails
 * without the frame or the record's page.
 */
#include "player/info/VeskInfoScene.h"

#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "player/info/VeskInfoMyInfo.h"

bool VeskInfoScene::init()
{
    auto* myInfo = readLayout<VeskInfoMyInfo>("ccb/VeskInfoMyInfo2");
    if (!readFrame("ccb/VeskInfo") || !myInfo)
        return false;
    myInfo->wantsAccountLink = mOpening.mode == kLinkAccount;
    setText(mTabView->mTabSubTitle, term("title_myInfo"));
    mTabView->addTab(term("sub_myinfo"), myInfo);
    mTabView->addTab(term("sub_report"), readLayout<Layer>("ccb/VeskInfoDefense"));
    mTabView->addTab(term("sub_ranking"), readLayout<Layer>("ccb/VeskInfoRank"));
    return true;
}

void VeskInfoScene::onEnter()
{
    // The request is used up on the first entry, so coming back to the scene doesn't force the
    // reports tab again.
    if (std::exchange(mOpening.attacks, false)) // not before: a closed galaxy says so on the scene that runs
        mTabView->onTab2Clicked();
    TabScene::onEnter();
}
