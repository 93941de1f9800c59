#pragma once

#include "engine/objects/Callback.h"
#include "store/Catalogue.h"

/// A purchase from its confirmation to its last result. It outlives the popup, and may outlive the list.
struct Purchase {
    Offer offer;
    /// The value of "{{server_data}}" in the product's texts.
    int serverNumber = 0;
    /// The list or the medal shop draws itself again.
    Callback<> redraw{};
    /// Runs in place of the purchase when the offer has ended before the player confirms.
    Callback<> ended{};
};

/// Asks the server for it, or the phone's store when it costs money, and shows what it has brought.
void sendBuy(const Purchase& purchase);
