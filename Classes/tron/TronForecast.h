#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>

/// A tron is assembled from one part of each kind.
enum TronPartKind { kCore, kOptor, kPivot, kTronPartKinds };
/// Parts of this grade can't be improved; those below become the part with the id + 10.
constexpr int kBestPartGrade = 3, kNextPartGrade = 10;

/// None for an item that is no part.
std::optional<TronPartKind> tronPartKindOf(int itemId);

/// The tron that the chosen parts will make.
struct TronForecast {
    /// Item ids by kind; 0 is an empty slot.
    using Parts = std::array<int, kTronPartKinds>;
    explicit TronForecast(const Parts& parts);

    int lowLevel = 0, highLevel = 0;
    int lowGrade = 0, highGrade = 0;
    int64_t gold = 0;
    std::string typeKey, effectKey; ///< of texts; empty while the part that decides is missing
};
