/*
 * Derives days, hours and five-minute slots from the server time in the state store, and remembers
 * the last one seen so that a check succeeds once per period. The expedition's end goes to the
 * settings instead.
 */
#include "core/Calendar.h"

#include "core/OwnEmpire.h"
#include "core/Shared.h"
#include "core/Store.h"
#include "engine/services/Settings.h"

Calendar& calendar()
{
    return shared<Calendar>();
}

int dailyEvent()
{
    return calendar().dailyEventCode;
}

int newsDay()
{
    // An empire id of 85 begins its day 5 seconds late.
    return static_cast<int>((store("info.time").number() - ownEmpireId() % 40) / 86400);
}

bool Calendar::checkDailyMissionRefresh()
{
    const int hour = static_cast<int>(store("info.time").number() / 3600);
    // The first call only records the hour; the banner check below answers true on its first.
    const bool first = dailyMissionHour == 0;
    if (!first && dailyMissionHour >= hour)
        return false;
    dailyMissionHour = hour;
    return !first;
}

bool Calendar::checkPackageBannerRefresh()
{
    const int slot = static_cast<int>(store("info.time").number() / 300);
    if (packageBannerSlot != 0 && packageBannerSlot >= slot)
        return false;
    packageBannerSlot = slot;
    return true;
}

void Calendar::setExpeditionEndTime()
{
    if (store("ntf.planet").number() != 1)
        return;
    const int64_t end = store("info.time").number() + store("C02201.exped_info.left_time").number();
    settings().setNumber("key_expedition_end_time", static_cast<int>(end));
}

int Calendar::getExpeditionEndTime() const
{
    return settings().number("key_expedition_end_time");
}
