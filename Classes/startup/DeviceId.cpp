#include "startup/DeviceId.h"

#include <cstdint>
#include <random>

std::string newDeviceId()
{
    // With the 1 and a provider's digit after it, it still fits the signed 64 bits that the login server sends back.
    std::uniform_int_distribution<uint64_t> numbers(10'000'000'000'000'000, 89'999'999'999'999'999);
    std::random_device source;
    return std::to_string(numbers(source)) + "1";
}
