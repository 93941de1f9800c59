#pragma once

#include "store/purchase/Purchase.h"

// The yield of a purchase, told in one popup after the other.

/// After a purchase for crystals. A package goes on to show what was in it.
void showPurchaseResult(const Purchase& purchase);
/// After a purchase for medals: the stored reply says what the server has drawn.
void showMedalExchangeResult(const Purchase& purchase);
/// After a purchase for money. `doubled`: the first purchase of a product in the edition that doubles it.
void showCrystalResultPopup(int code, bool doubled, const Callback<>& then);
