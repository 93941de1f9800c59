#pragma once

#include "core/HttpGet.h"

struct Tron;

// What several tron screens ask and tell in the same way.

/// The question before a tron is sold, with a warning when its exter goes with it.
void askToSellTron(const Tron& tron, const Callback<>& confirmed);
/// The same question with the minerals that the sale brings.
void offerTronPrice(const Tron& tron, const Callback<>& confirmed);
void requestTronSale(int64_t tronId, const ReplyHandler& handler);
/// The part that a sale ("C16101") has brought.
void showPartReceived(const Reply& reply, const Callback<>& then);
