#pragma once

#include <string>
#include <vector>

/// The ways in that a sweep of many tests takes in this run, dealt out to `shares` tests of `each` ways. SEED
/// picks others, WAYS=Hero takes all whose names this pattern fits, WAYS= every one.
std::vector<std::string> chosenWays(int share, int shares, int each = 1);

/// For long sweeps in several processes: with ONCE=folder, a trial that another way has had already is left out.
bool isFirstTrial(const std::string& name);
