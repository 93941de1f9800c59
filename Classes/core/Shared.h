#pragma once

#include "engine/objects/Object.h"

/// The one object of its class that every screen shares: made when it is first asked for, and there until the game
/// ends. So it can also be the target of what no screen waits for.
template <class T> T& shared()
{
    static const Ref<T> object = new T;
    return *object;
}
