#pragma once

#include <functional>
#include <string>

/// Runs a trial in a copy of this process and gives what it tells, so that many trials can begin from one moment.
/// "crashes" and "hangs" are told for it. What it writes to the game's folder stays.
std::string inACopy(const std::function<std::string()>& trial, unsigned seconds = 100);
