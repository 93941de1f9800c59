#pragma once

#include "core/Store.h"
#include "engine/objects/Callback.h"

// Shared by every screen that hires: the way on after the server's yes.

/// Marks the hero as new for the own list.
void noteHiredHero(const JsonView& hero);
/// Tells the player; then the screen behind is fetched anew.
void announceHiredHero(const Callback<>& refresh);
/// The record of a visitor who has been hired by now; none while he waits.
JsonView hiredVisitor(int64_t id);
