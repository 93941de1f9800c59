#pragma once

#include "engine/layouts/Layout.h"
#include "startup/StartRecord.h"

#include <algorithm>
#include <initializer_list>

/// Reads a layout on the player's way into the game. Where it can't be made, or lacks a button with one of these
/// handlers, he is stuck, and leaving counts as a failed start: a package may be to blame.
template <class T>
T* readNeededLayout(const std::string& name, Object* owner, std::initializer_list<const char*> handlers = {})
{
    T* root = readLayout<T>(name, owner);
    if (!root || !std::ranges::all_of(handlers, [root](const char* handler) { return findNamed(root, handler); }))
        startRecord().mustGoOn();
    return root;
}
