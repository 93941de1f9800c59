#pragma once

#include <cstdint>
#include <ctime>
#include <functional>

/// Seconds by a clock that runs on while the device sleeps, and that no change of its date moves.
double steadySeconds();
/// The device's date and time of day, where it is.
std::tm localTime();
/// Another clock in the place of both, in seconds since 1970; tests set theirs by hand. Null brings the device's back.
void setSteadyClock(std::function<double()> clock);

/// Counts whole seconds of that clock, whatever the frames make of them.
class PassedSeconds
{
public:
    /// Since the last call, or since it was made; those after `end` are left for later.
    int64_t take(double end = steadySeconds());

private:
    double mTold = steadySeconds();
};
