#pragma once

#include "core/Server.h"

/// Sends a hero to a friend with a gift.
void send_A16005(int heroId, int64_t friendId, const Order& steps);
/// The stored hero list learns of the level that the last reply has announced.
void updateHeroLevel(int heroId);
