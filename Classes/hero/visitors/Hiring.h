#pragma once

#include "engine/objects/Callback.h"

class Reply;

// Shared by every screen that hires: the way on after the server's yes.

/// Marks the hero as new for the own list.
void noteHiredHero(const Reply& reply);
/// Tells the player; `then` follows after that and the notices.
void announceHiredHero(const Reply& reply, const Callback<>& then);
