/*
 * Keeps a counter and the day it belongs to in the settings; reading or taking renews it first.
 */
#include "core/DailyAllowance.h"

#include "core/Format.h"
#include "data/Terms.h"
#include "engine/services/Settings.h"

bool DailyAllowance::renew() const
{
    if (settings().text(dateKey) == today())
        return false;
    settings().setText(dateKey, today());
    settings().setNumber(leftKey, setting(most));
    settings().flush();
    return true;
}

int DailyAllowance::left() const
{
    renew();
    // A missing counter reads as full, which DailyLimits relies on when it removes some.
    return settings().number(leftKey, setting(most));
}

int DailyAllowance::take(int count) const
{
    const int rest = left() - count;
    settings().setNumber(leftKey, rest);
    settings().flush();
    return rest;
}
