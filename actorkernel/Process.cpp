/*
 * Writes trace lines and supplies the time. wall_clock returns a reference, so assigning to it
 * replaces the clock for all callers.
 */
#include "actorkernel/Process.h"

#include <ctime>
#include <iostream>

void pelmo::trace(const std::string& line)
{
    std::cout << line << std::endl;
}

std::function<int64_t()>& pelmo::wall_clock()
{
    static std::function<int64_t()> clock = [] { return static_cast<int64_t>(std::time(nullptr)); };
    return clock;
}
