/*
 * Shows the event's days by the stored day that was reached, and keeps the reply "C12920" in the
 * store.
 */
#include "mission/bonus/VeskDailyOpenEventPopup.h"

#include "core/Reply.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "mission/MissionRecord.h"

void VeskDailyOpenEventPopup::bind(Binder& layout)
{
    layout.members("mDayGroup%d", mDayGroup, 1);
    layout.button("onConfirmButtonClicked", this, &VeskDailyOpenEventPopup::onConfirmButtonClicked);
}

void VeskDailyOpenEventPopup::updateData()
{
    constexpr int kCrystals = 156;
    constexpr float kStampDelay = 0.7f;
    // Counted from 1, like the cells: with 3, days 1 and 2 are marked at once, day 3 is stamped
    // after 0.7 seconds, and later days stay unmarked.
    const int reached = store(kOpeningDay).integer();
    for (int day = 1; VeskDailyOpenEventPopupOne * cell : mDayGroup) {
        cell->setData(term(format("day%d_r", day)), kCrystals, term(format("day%d", day)));
        cell->setComplete(day < reached);
        if (day++ == reached)
            cell->playCompleteAni(kStampDelay);
    }
}

void VeskDailyOpenEventPopup::onRecvPacket(const Reply& reply)
{
    if (reply.is("C12920"))
        reply.keep();
}
