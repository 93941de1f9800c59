/*
 * Fills in a daily event's text while the calendar's code matches the node's tag, and checks again
 * at each tick of its clock.
 */
#include "bases/VeskDailyEvent.h"

#include "core/Calendar.h"
#include "core/Format.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

void VeskDailyEvent::bind(Binder& layout)
{
    BIND(layout, mText);
}

void VeskDailyEvent::onEnter()
{
    Node::onEnter();
    mClock.watch(kServerTime, {this, [this](int) { updateData(); }}); // an open screen outlasts the day
}

bool VeskDailyEvent::updateData()
{
    const int code = calendar().dailyEventCode;
    const bool runs = code > 0 && code == tag();
    // A match sets the text but leaves visibility alone; `offer` decides that.
    if (runs)
        mText->setText(filled(term("msg_event" + std::to_string(code)), {{"{{value}}", calendar().dailyEventValue}}));
    else
        setVisible(false);
    return runs;
}
