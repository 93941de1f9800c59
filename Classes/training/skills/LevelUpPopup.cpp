/*
 * Carries what the level-up popups share: a subclass sets mEffect and calls showPrice(), and the
 * confirm button closes the popup and then sends the request given at construction.
 */
#include "training/skills/LevelUpPopup.h"

#include "engine/layouts/Layout.h"

LevelUpPopup::LevelUpPopup(int tag, int view, const char* inventory,
                           void (VeskHeroManage::*request)(const std::string& effect))
    : TrainingPopup(tag, view), mInventory(inventory), mRequest(request)
{
}

void LevelUpPopup::bind(Binder& layout)
{
    TrainingPopup::bind(layout);
    mCost->bind(layout);
    BIND(layout, mButton0);
    layout.button("onButton0Clicked", this, &LevelUpPopup::onButton0Clicked);
    layout.button("onCloseClicked", this, &LevelUpPopup::close);
}

void LevelUpPopup::onButton0Clicked()
{
    // Request and text are copied, because the callback is meant for after the closing and must
    // not reach back into this popup.
    const auto train = [manager = owner.get(), request = mRequest, effect = mEffect] { (manager->*request)(effect); };
    closeThen({owner.get(), train});
}

void LevelUpPopup::showPrice(const TrainingPrice& price, bool hasRoom)
{
    // The price is shown first: with hasRoom in front, && would skip drawing it at the highest
    // level.
    setEnabled(mButton0, mCost->show(price, mInventory) && hasRoom);
}
