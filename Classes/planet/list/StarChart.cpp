/*
 * Works out the star chart's geometry by plain arithmetic: where a card stands, how far the places
 * must be stretched sideways, and how large pictures and bars are drawn.
 */
#include "planet/list/StarChart.h"

#include "planet/PlanetRecord.h"

Point chartPlace(int index)
{
    static const Point kPlaces[] = {
        {191, -59},   {-252, 24},  {124, 141},  {-164, -151}, {425, -58},  {297, 55},    {-471, 78},
        {-384, 134},  {-135, 130}, {537, -171}, {340, -196},  {-414, -96}, {-24, -230},  {546, 40},
        {-300, -202}, {102, -240}, {-4, 168},   {426, 168},   {240, 176},  {-550, -110},
    };
    constexpr int kRows = 3, kFirstColumn = 650, kColumnStep = 100, kTopRow = 170, kRowStep = 180;

    if (index < std::ssize(kPlaces))
        return kPlaces[index];
    // Index 25 is the sixth beyond the table: further is 5, the column 1 and the row 2, so it
    // stands on the left at -650, -190.
    const int further = index - static_cast<int>(std::size(kPlaces));
    const int column = further / kRows, side = column % 2 == 0 ? 1 : -1;
    return {static_cast<float>(side * (kFirstColumn + column / 2 * kColumnStep)),
            static_cast<float>(kTopRow - further % kRows * kRowStep)};
}

float chartSpread(const std::vector<Point>& places, Size card)
{
    constexpr float kGap = 4;
    float spread = 0;
    // Only pairs near enough in height to overlap count. Cards 100 wide that stand 52 apart need
    // 104 / 52, a spread of 2; the floor of 1 keeps places straight above each other from dividing
    // by zero.
    for (size_t i = 0; i < places.size(); ++i)
        for (size_t j = 0; j < i; ++j)
            if (const Point apart = places[i] - places[j]; std::abs(apart.y) < card.height)
                spread = std::max(spread, (card.width + kGap) / std::max(std::abs(apart.x), 1.0f));
    return spread;
}

float pictureScale(int size)
{
    // Size 60 gives 0.6, and size 40 gives 0.42.
    return static_cast<float>((100 - (60.0 - size) * 1.5) * 0.01 * 0.6);
}

float buildingShare(int slot, int level)
{
    constexpr float kNotBuilt = 0.1f, kLevels = 50, kElementLevels = 3;
    if (level <= 0)
        return kNotBuilt;
    // Level 25 fills half a bar, while the element building's is full at level 3.
    return std::min(static_cast<float>(level) / (slot + 1 == kElementBuilding ? kElementLevels : kLevels), 1.0f);
}
