#pragma once

#include <cstdint>
#include <vector>

#include "tron/TronRecord.h"

// The orders of the tron, exter and part lists, as positions in the stored replies.

/// Sort modes 0 to 5 bring battle trons of one effect to the front, 6 to 11 support trons; the last two sort by wearer.
/// Even modes descend, odd ones ascend.
constexpr int kFirstBattleSort = 0, kFirstSupportSort = 6, kFirstWearerSort = 12, kSortModes = 14;
/// The text key of the effect that a mode below `kFirstWearerSort` sorts by.
const char* sortTitle(int mode);

/// In the server's order.
std::vector<int> tronsOfKind(bool support);
/// The trons of the mode's effect first, by effect and exter together; the others follow as they were.
void sortByEffect(std::vector<int>& trons, int mode);
void sortByWearer(std::vector<int>& trons, int mode);
/// Trons that fit a slot and that no other hero wears, the hero's own first. Without a hero (-1) worn ones count too.
std::vector<int> tronsForSlot(int slot, int64_t heroId, int mode);

std::vector<int> freeExters();
/// Sorts by grade and value, rising or falling; within a grade the lower type comes first either way.
void sortExters(std::vector<int>& exters, bool ascending);
/// The exters of a grade (0: all), first those that fit the tron. Marks the free ones as "installable" or not.
std::vector<int> extersForTron(int tronIndex, int grade);

/// By item id.
std::vector<int> sortedParts(bool ascending);
