#pragma once

#include "practice/shared/Rivals.h"

/// The rival that a friend on the phone plays; null when there is none.
const Rival* rivalOfUser(int64_t userId);
int64_t userIdOf(const Rival& who);

/// Somebody asks to become a friend, unless another request is waiting.
void receiveRequest(Empire& empire);
