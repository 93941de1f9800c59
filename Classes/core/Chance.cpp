#include "core/Chance.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

float chance()
{
    // The largest draws would round up to 1 as floats.
    return std::min(static_cast<float>(std::rand() / 2147483648.0), std::nextafter(1.0f, 0.0f));
}

int choice(int count)
{
    return std::rand() % count;
}
