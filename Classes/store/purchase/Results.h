#pragma once

#include "store/purchase/Purchase.h"

// The yield of a purchase, told in one popup after the other.

/// For crystals. A package goes on to show what was in it.
void showPurchaseResult(const Purchase& purchase);
/// For medals: the stored reply says what the server has drawn.
void showMedalExchangeResult(const Purchase& purchase);
/// For money. `doubled`: the first purchase of a product in the edition that doubles it.
void showCrystalResultPopup(int code, bool doubled, const Callback<>& then);
