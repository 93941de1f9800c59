#include "mailbox/VeskMailBoxScene.h"

#include "data/Terms.h"
#include "engine/layouts/Layout.h"

bool VeskMailBoxScene::init()
{
    constexpr int kTag = 213; // by it the tab view knows that the back key leads home
    setTag(kTag);
    if (!readFrame("ccb/VeskMailBox"))
        return false;
    mTabView->addTab(term("sub_present"), readLayout<Layer>("ccb/VeskInfoReceive"));
    return true;
}
