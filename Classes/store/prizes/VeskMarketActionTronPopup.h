#pragma once

#include "core/Requests.h"
#include "store/prizes/ReceivedPopup.h"
#include "store/prizes/TronSheet.h"

/// Announces a tron that the player has just received. One out of a casket can be sold on the spot.
class VeskMarketActionTronPopup : public ReceivedPopup
{
public:
    VeskMarketActionTronPopup() : ReceivedPopup(tags::VeskMarketActionTronPopup, {requestTronList, 9}) {}
    static void show(const JsonView& tron, bool forSale, const Callback<>& then);

    void bind(Binder& layout) override;

private:
    void onSellTronButtonClicked();
    void send_A16101();

    Tron mTron;
    TronSheet mSheet;
    Ref<Button> mSellTronButton;
};
