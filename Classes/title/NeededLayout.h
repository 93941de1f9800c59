#pragma once

#include "engine/layouts/Layout.h"
#include "startup/StartRecord.h"

/// Reads a layout on the player's way into the game. Where it can't be made he is stuck, and leaving counts as a failed
/// start: a package may be to blame.
template <class T> T* readNeededLayout(const std::string& name, Object* owner)
{
    T* root = readLayout<T>(name, owner);
    if (!root)
        startRecord().mustGoOn();
    return root;
}
