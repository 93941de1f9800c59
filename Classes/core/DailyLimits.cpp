/*
 * Maps an index to one of six counters kept by DailyAllowance. All six share one stored date, so
 * whichever is asked for first on a new day must renew itself and clear the others. An index
 * outside the table gives 0 and changes nothing.
 */
#include "core/DailyLimits.h"

#include "core/DailyAllowance.h"
#include "core/Format.h"
#include "core/Shared.h"
#include "data/Terms.h"
#include "engine/drawing/Label.h"
#include "engine/services/Settings.h"

namespace
{
struct DailyLimit {
    const char* label;
    const char* maximum;
    const char* left;

    DailyAllowance allowance() const { return {maximum, "china_date", left}; }
};

constexpr DailyLimit kDailyLimits[] = {
    {"planet_limit_chn", "max_planet_chn", "planet_chn_left"},
    {"hyper_limit_chn", "max_hyper_chn", "hyper_chn_left"},
    {"module_limit_chn", "max_module_chn", "module_chn_left"},
    {"pursuit_limit_chn", "max_pursuit_chn", "pursuit_chn_left"},
    {"pursuit2_limit_chn", "max_pursuit2_chn", "pursuit2_chn_left"},
    {"onemore_limit_chn", "max_onemore_chn", "onemore_chn_left"},
};
} // namespace

DailyLimits& dailyLimits()
{
    return shared<DailyLimits>();
}

void DailyLimits::updateChinaLimitInfo(int, Label* label)
{
    if (label)
        label->setVisible(false);
}

bool DailyLimits::isEnableChinaLimit(int, Label*, int)
{
    return true;
}

int DailyLimits::getChinaLimitLeft(int index, Label* label)
{
    if (index < 0 || index >= static_cast<int>(std::size(kDailyLimits)))
        return 0;
    const DailyLimit& limit = kDailyLimits[index];
    // True once a day for the whole table: if index 2 is asked for first, it is filled and the
    // other five are removed, to be read as full later.
    if (limit.allowance().renew()) {
        // They share their date: each of the others starts anew when it is next asked for.
        for (const DailyLimit& other : kDailyLimits)
            if (&other != &limit)
                settings().remove(other.left);
        settings().flush();
        if (label)
            label->setText(filled(term(limit.label), {{"{{num}}", limit.allowance().left()}}));
    }
    return limit.allowance().left();
}

int DailyLimits::decreaseChinaLimitLeft(int index, Label* label, int amount)
{
    if (index < 0 || index >= static_cast<int>(std::size(kDailyLimits)))
        return 0;
    // Must come before take(), which would renew the date by itself and leave yesterday's counts
    // in the other five.
    getChinaLimitLeft(index, label);
    return kDailyLimits[index].allowance().take(amount);
}
