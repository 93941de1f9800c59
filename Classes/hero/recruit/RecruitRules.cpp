/*
 * Picks the running entry of the unique-hero table and keeps the daily count of invitations
 * through one shared DailyAllowance.
 */
#include "hero/recruit/RecruitRules.h"

#include "core/DailyAllowance.h"
#include "data/Terms.h"

#include <cstdio>
#include <ctime>

namespace
{
constexpr DailyAllowance kRecruitments{"max_hero_chn", "hero_recruit_date", "hero_recruit_left"};

/// Year, month, day and hour in ten digits, by the device's clock.
int64_t startOf(const pugi::xml_node& entry)
{
    int year = 1970, month = 1, day = 1, hour = 0;
    // Fields that can't be read keep their defaults, so an entry without a start time counts as
    // begun in 1970. Below, std::tm wants months from 0 and years from 1900.
    std::sscanf(entry.child_value("start_time"), "%4d%2d%2d%2d", &year, &month, &day, &hour);
    std::tm start{.tm_hour = hour, .tm_mday = day, .tm_mon = month - 1, .tm_year = year - 1900};
    return std::mktime(&start);
}
} // namespace

pugi::xml_node currentUniqueRecruitment(const pugi::xml_node& table, int id, int64_t now)
{
    // Table order decides among several that have begun. Given an id, the start time is ignored.
    // Without a match the node is empty and tests as false.
    for (const pugi::xml_node entry : table.children("herouniquedata"))
        if (id > 0 ? numberOf(entry, "id") == id : startOf(entry) < now)
            return entry;
    return {};
}

int getChinaHeroRecruitLeft()
{
    return kRecruitments.left();
}

int decreaseChinaHeroRecruitLeft(int count)
{
    return kRecruitments.take(count);
}
