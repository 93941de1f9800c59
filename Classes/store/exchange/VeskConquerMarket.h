#pragma once

#include "store/exchange/ExchangePage.h"

/// The conquest's shop, which takes bounty and trophies.
class VeskConquerMarket : public ExchangePage
{
public:
    VeskConquerMarket();

    /// The scene shows how much of both the player owns.
    Callback<> onCounted;

protected:
    void updateData() override;
};
