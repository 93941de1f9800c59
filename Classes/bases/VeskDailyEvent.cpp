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
    updateData();
}

bool VeskDailyEvent::updateData()
{
    const int code = calendar().dailyEventCode;
    if (code <= 0 || code != tag()) {
        setVisible(false);
        return false;
    }
    if (mText)
        mText->setText(filled(term("msg_event" + std::to_string(code)), {{"{{value}}", calendar().dailyEventValue}}));
    return true;
}
