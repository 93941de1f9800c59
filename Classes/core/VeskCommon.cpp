/*
 * Holds the one VeskCommon object and hands it out as each of its parts, so that callers need only
 * the header of the part they use.
 */
#include "core/VeskCommon.h"

namespace
{
Ref<VeskCommon> instance;
}

VeskCommon* VeskCommon::getInstance()
{
    if (!instance)
        instance = new VeskCommon;
    return instance;
}

void VeskCommon::destroyInstance()
{
    // The next getInstance makes a new object, with the state of every part back at its start.
    instance = nullptr;
}

Session& session()
{
    return common();
}
Stage& stage()
{
    return common();
}
Calendar& calendar()
{
    return common();
}
Waiting& waiting()
{
    return common();
}
Popups& popups()
{
    return common();
}
Tooltips& tooltips()
{
    return common();
}
RepeatBattle& repeatBattle()
{
    return common();
}
KeptCards& keptCards()
{
    return common();
}
Recharges& recharges()
{
    return common();
}
DailyLimits& dailyLimits()
{
    return common();
}
News& news()
{
    return common();
}
SharedPopups& sharedPopups()
{
    return common();
}
Offers& offers()
{
    return common();
}
