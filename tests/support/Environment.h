#pragma once

#include <cstdlib>

/// A number that whoever starts a test by hand may give, as in `STEPS=50 ./test AccountWalk`.
inline unsigned fromEnvironment(const char* name, unsigned usual)
{
    const char* value = std::getenv(name);
    return value ? static_cast<unsigned>(std::strtoul(value, nullptr, 10)) : usual;
}
