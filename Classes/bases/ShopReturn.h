#pragma once

#include "engine/controls/Button.h"

/// Before something that may end in the shop: when the player comes back from there, the handler runs again.
void expectShopReturn(const ControlHandler& handler);
/// For the handler's target, each time it enters. A `Page` and a `FeatureScene` do it themselves.
void resumeAfterShop(Node* node);
