#pragma once

#include <string>
#include <vector>

/// The tests that a sweep over ways in is dealt out to.
constexpr int kShares = 8;
/// The ways that one of them takes in this run, `each` as many. SEED picks others, WAYS=Hero takes all whose names this
/// pattern fits, WAYS= every one.
std::vector<std::string> chosenWays(int share, int each = 1);

/// For long sweeps in several processes: with ONCE=folder, a trial that another way has had already is left out.
bool isFirstTrial(const std::string& name);
