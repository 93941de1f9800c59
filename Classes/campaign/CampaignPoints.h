#pragma once

/// The campaign's points are numbered from 101, ten to a zone; the zones from 1.
namespace campaign
{
constexpr int kFirstPoint = 101, kPointsPerZone = 10;

constexpr int zoneOf(int point)
{
    return point < kFirstPoint ? 1 : (point - kFirstPoint) / kPointsPerZone + 1;
}

/// Counts from 0.
constexpr int indexInZone(int point)
{
    return point < kFirstPoint ? 0 : (point - kFirstPoint) % kPointsPerZone;
}
} // namespace campaign
