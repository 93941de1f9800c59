#pragma once

#include <cstdint>
#include <functional>
#include <string>

namespace pelmo
{

/// One line on the standard output.
void trace(const std::string& line);

/// Whole seconds of the wall clock; tests put their own in its place.
std::function<int64_t()>& wall_clock();

} // namespace pelmo
