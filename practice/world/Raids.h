#pragma once

class Empire;

/// The level that opens the raids.
constexpr int kRaidLevel = 30;

/// Whether the empire is old enough for raids and has none of its own.
bool mayFindRaid(Empire& empire);
/// Opens a raid that the empire has found, and gives its boss.
int findRaid(Empire& empire);
