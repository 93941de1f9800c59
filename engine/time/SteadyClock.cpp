#include "engine/time/SteadyClock.h"

#include <cmath>

namespace
{
/// A timer's second is a frame more or less than one of the clock's.
constexpr double kSlack = 0.1;

std::function<double()>& replacement()
{
    static std::function<double()> clock;
    return clock;
}
} // namespace

double steadySeconds()
{
    if (replacement())
        return replacement()();
    timespec now{};
    clock_gettime(CLOCK_BOOTTIME, &now);
    return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) / 1e9;
}

std::tm localTime()
{
    const std::time_t now = replacement() ? static_cast<std::time_t>(replacement()()) : std::time(nullptr);
    std::tm local{};
    localtime_r(&now, &local);
    return local;
}

void setSteadyClock(std::function<double()> clock)
{
    replacement() = std::move(clock);
}

int64_t PassedSeconds::take(double end)
{
    if (const double now = steadySeconds(); now + 1 < mTold) // another clock has taken over
        mTold = now;
    const double passed = std::floor(end - mTold + kSlack);
    if (passed < 1)
        return 0;
    mTold += passed;
    return static_cast<int64_t>(passed);
}
