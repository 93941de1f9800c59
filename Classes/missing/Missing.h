#pragma once

#include "engine/services/Log.h"

#include <source_location>

/// A feature that isn't there yet: says which function was asked for.
inline void notThereYet(std::source_location where = std::source_location::current())
{
    logLine("not there yet: %s", where.function_name());
}
