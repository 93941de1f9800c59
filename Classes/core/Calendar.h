#pragma once

#include "engine/objects/Object.h"

/// Everything that follows the server's clock: daily missions, the daily event, banners, the expedition's end. Reached
/// as `calendar()`.
class Calendar : public Object
{
public:
    static constexpr int kEventOver = -1;
    int dailyMissionHour = 0, packageBannerSlot = 0, packageBannerTarget = 0;
    int dailyEventCode = 0, dailyEventValue = 0, dailyEventLeft = 0;
    bool checkDailyMissionRefresh();
    bool checkPackageBannerRefresh();
    void setExpeditionEndTime();
    int getExpeditionEndTime() const;
};

Calendar& calendar();

/// 0 on a day without one, and `kEventOver` from its end until a reply tells of the next. Some make things cheaper.
int dailyEvent();
inline bool isNextEventUnknown()
{
    return dailyEvent() == Calendar::kEventOver;
}
/// The server's day, which begins up to 40 seconds late: not all who play at midnight may ask for its news at once.
int newsDay();
