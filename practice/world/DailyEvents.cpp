// Things that are better or cheaper for a day. Each feature keeps what its event says: see `Empire::dailyEvent`.

#include "practice/shared/FeatureHooks.h"
#include "practice/shared/Schedule.h"

static constexpr int kFirstLevel = 10;
static constexpr struct {
    int code, value;
} kEvents[] = {{1, 50}, {4, 20},  {7, 30}, {6, 0},  {2, 50}, {12, 25},
               {8, 30}, {10, 30}, {9, 0},  {11, 0}, {3, 50}, {5, 0}};

static const Schedule kDays("daily events", std::vector<int64_t>(std::size(kEvents), kDay));

static void follow(Empire& empire, int64_t = 0)
{
    if (empire.level() < kFirstLevel)
        return;
    const Schedule::Turn today = kDays.turn(empire);
    const auto& [code, value] = kEvents[today.phase];
    Json::Value& event = empire["dailyevent"] = Json::objectValue;
    event["code"] = std::to_string(code);
    event["value"] = std::to_string(value);
    event["left"] = std::to_string(today.left);
}

static const FeatureHooks kDailyEventHooks("daily events", {.passTime = follow});
