#include "player/info/VeskInfoScene.h"

#include "core/Features.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "player/info/VeskInfoMyInfo.h"

void VeskInfoScene::bind(Binder& layout)
{
    layout.member("mVeskMainTop", mVeskMainTop);
    layout.member("mTabView", mTabView);
}

bool VeskInfoScene::init()
{
    Node* root = readLayout("ccb/VeskInfo", this);
    auto* myInfo = readLayout<VeskInfoMyInfo>("ccb/VeskInfoMyInfo2");
    if (!root || !mTabView || !myInfo)
        return false;
    addChild(root);
    myInfo->wantsAccountLink = mOpening.mode == kLinkAccount;
    setText(mTabView->mTabSubTitle, term("title_myInfo"));
    mTabView->addTab(term("sub_myinfo"), myInfo);
    mTabView->addTab(term("sub_report"), readLayout<Layer>("ccb/VeskInfoDefense"));
    mTabView->addTab(term("sub_ranking"), readLayout<Layer>("ccb/VeskInfoRank"));
    if (mOpening.flag)
        mTabView->onTab2Clicked(nullptr, ControlEvent::None);
    return true;
}

void VeskInfoScene::onEnter()
{
    features::adoptTopBar(mVeskMainTop); // first: a war room that lies over the tabs brings its own
    Scene::onEnter();
}
