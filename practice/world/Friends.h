#pragma once

#include "practice/shared/Rivals.h"

/// The rival that a friend on the phone plays; null when there is none.
const Rival* rivalOfUser(int64_t userId);
int64_t userIdOf(const Rival& who);
