#include "mailbox/VeskMailBoxScene.h"

#include "core/Tags.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

bool VeskMailBoxScene::init()
{
    setTag(tags::kMailbox); // by it the tab view knows that the back key leads home
    if (!readFrame("ccb/VeskMailBox"))
        return false;
    mTabView->addTab(term("sub_present"), readLayout<Layer>("ccb/VeskInfoReceive"));
    return true;
}
