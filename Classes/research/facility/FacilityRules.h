#pragma once

#include <cstdint>

/// The steps of the hyper facility, and the price of a run.
namespace facility
{
constexpr int kUnavailable = 0, kNotBegun = 100, kIdle = 1000, kRunning = 1005, kRunEnded = 1009;
constexpr int kStages = 10;
/// The daily event that makes runs cheaper.
constexpr int kDiscountEvent = 9;

enum StageState { kLocked, kCanStart, kBuilding, kBuilt, kDone };
/// Stages count from 1.
StageState stageState(int step, int stage);
/// How many stages the facility's picture shows: all that have been begun.
int pictureOf(int step);

/// A run aimed at one kind of knowledge costs `surcharge` percent more.
int64_t runCost(int64_t base, bool aimed, int surcharge, int dailyEvent);
} // namespace facility
