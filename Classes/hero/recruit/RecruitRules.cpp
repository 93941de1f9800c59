#include "hero/recruit/RecruitRules.h"

#include "data/Terms.h"
#include "engine/services/Settings.h"

#include <cstdio>
#include <ctime>

namespace
{
constexpr const char *kDateSetting = "hero_recruit_date", *kLeftSetting = "hero_recruit_left";

/// Year, month, day and hour in ten digits, by the device's clock.
int64_t startOf(const pugi::xml_node& entry)
{
    int year = 1970, month = 1, day = 1, hour = 0;
    std::sscanf(entry.child_value("start_time"), "%4d%2d%2d%2d", &year, &month, &day, &hour);
    std::tm start{.tm_hour = hour, .tm_mday = day, .tm_mon = month - 1, .tm_year = year - 1900};
    return std::mktime(&start);
}

std::string today()
{
    const std::time_t now = std::time(nullptr);
    std::tm local{};
    localtime_r(&now, &local);
    return format("%d%02d%02d", local.tm_year + 1900, local.tm_mon + 1, local.tm_mday);
}
} // namespace

pugi::xml_node currentUniqueRecruitment(const pugi::xml_node& table, int id, int64_t now)
{
    for (const pugi::xml_node entry : table.children("herouniquedata"))
        if (id > 0 ? numberOf(entry, "id") == id : startOf(entry) < now)
            return entry;
    return {};
}

int getChinaHeroRecruitLeft()
{
    const int limit = setting("max_hero_chn");
    if (const std::string date = today(); settings().text(kDateSetting) != date) {
        settings().setText(kDateSetting, date);
        settings().setNumber(kLeftSetting, limit);
        settings().flush();
    }
    return settings().number(kLeftSetting, limit);
}

int decreaseChinaHeroRecruitLeft(int count)
{
    const int left = getChinaHeroRecruitLeft() - count;
    settings().setNumber(kLeftSetting, left);
    settings().flush();
    return left;
}
