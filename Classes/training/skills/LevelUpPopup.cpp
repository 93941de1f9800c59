#include "training/skills/LevelUpPopup.h"

#include "engine/layouts/Layout.h"

LevelUpPopup::LevelUpPopup(int tag, int view, const char* inventory, void (VeskHeroManage::*request)())
    : TrainingPopup(tag, view), mInventory(inventory), mRequest(request)
{
}

void LevelUpPopup::bind(Binder& layout)
{
    TrainingPopup::bind(layout);
    mCost->bind(layout);
    layout.member("mButton0", mButton0);
    layout.button("onButton0Clicked", this, &LevelUpPopup::onButton0Clicked);
    layout.button("onCloseClicked", this, &LevelUpPopup::close);
}

void LevelUpPopup::showPrice(const TrainingPrice& price, bool hasRoom)
{
    setEnabled(mButton0, mCost->show(price, mInventory) && hasRoom);
}
