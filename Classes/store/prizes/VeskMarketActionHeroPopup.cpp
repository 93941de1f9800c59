/*
 * Opens the popup for a hero just received and fills its card from the hero's record, with the
 * opener's follow-up left on the confirm button.
 */
#include "store/prizes/VeskMarketActionHeroPopup.h"

#include "core/Popups.h"
#include "engine/layouts/Layout.h"
#include "store/StoreApi.h"

void showHeroReceived(const Json::Value& hero, const Callback<>& then)
{
    auto* popup = readLayout<VeskMarketActionHeroPopup>("ccb/VeskMarketActionHeroPopup");
    if (!popup)
        return;
    popups().addModalPopup(popup);
    // The card is bound while the layout is read, so the data can only be set after that.
    popup->setHeroData(hero);
    popup->setButton0KCallback(then);
}

void VeskMarketActionHeroPopup::bind(Binder& layout)
{
    ReceivedPopup::bind(layout);
    BIND(layout, mVeskHeroOneSmall);
    // This button does the same as confirming.
    layout.button("onGoItemButtonClicked", this, &VeskMarketActionHeroPopup::onConfirmButtonClicked);
}

void VeskMarketActionHeroPopup::setHeroData(const JsonView& hero)
{
    mVeskHeroOneSmall->updateData(hero);
    mVeskHeroOneSmall->setActivateButtonDisable();
}
