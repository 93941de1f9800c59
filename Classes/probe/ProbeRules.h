#pragma once

#include <algorithm>

/// The board's kinds of squares and its arithmetic.
namespace probe
{
enum AreaType { kStart = 0, kReward = 1, kTrap = 2, kStageEnd = 9 };

constexpr int kColumnWidth = 170, kFirstColumnX = 70, kRowHeight = 140, kTopRowY = 350, kMiddleY = 210;

constexpr float columnX(int column)
{
    return static_cast<float>(column * kColumnWidth + kFirstColumnX);
}

/// Which of the two rolled values a tap this far ahead means. The last square stands for all that lie beyond it.
constexpr int chosenMove(int distance, int first, int second)
{
    if (distance == first || distance == second)
        return distance;
    return distance < std::min(first, second) ? std::min(first, second) : std::max(first, second);
}
} // namespace probe
