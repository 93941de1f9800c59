#include "actorkernel/Process.h"

#include <ctime>
#include <iostream>
#include <string_view>
#include <utility>

/// A server that floods the chat must not fill a disk that the output goes to.
void pelmo::trace(const std::string& line)
{
    constexpr size_t kLongest = 1000;
    constexpr int kMostAMinute = 300;
    static int64_t minute = 0;
    static int written = 0;
    if (const int64_t now = wall_clock()() / 60; std::exchange(minute, now) != now)
        written = 0;
    if (++written <= kMostAMinute)
        std::cout << std::string_view(line).substr(0, kLongest) << std::endl;
}

std::function<int64_t()>& pelmo::wall_clock()
{
    static std::function<int64_t()> clock = [] { return static_cast<int64_t>(std::time(nullptr)); };
    return clock;
}
