#pragma once

#include "core/Server.h"

struct Tron;

// Requests and results that several tron screens share.

/// The question before a tron is sold, with a warning when its exter goes with it.
void askToSellTron(const Tron& tron, const Callback<>& confirmed);
/// The same question with the minerals that the sale brings.
void offerTronPrice(const Tron& tron, const Callback<>& confirmed);
/// Sells it, and shows the part that this has brought; then comes the next step.
void sellTron(int64_t tronId, const Callback<>& then);
