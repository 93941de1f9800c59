/*
 * Fills a popup with up to two sections, one for the daily event and one for the alien event that
 * runs while the race war rests. updateData writes texts and pictures, then watches the server
 * time for showTimes and the event state for its own next run. Both ask alienSection() afresh,
 * because the aliens' place depends on whether a daily event is on.
 */
#include "mission/VeskWeekendEventInfoPopup.h"

#include "bases/Fill.h"
#include "core/Calendar.h"
#include "core/Format.h"
#include "core/Store.h"
#include "data/DataFiles.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "racewar/WarStatus.h"

namespace
{
constexpr int kAlienPicture = 0, kAnyPicture = 1;

// The values whose change calls for a refill. Of the war's phase only rest or not matters, as
// nothing else here depends on it.
std::tuple<int, int, bool> events()
{
    return {calendar().dailyEventCode, calendar().dailyEventValue, racewar::phase() == racewar::kRest};
}

std::string pictureOf(int code)
{
    return format("img/icon/weekend-event-%d.png", code);
}
} // namespace

void VeskWeekendEventInfoPopup::bind(Binder& layout)
{
    // The second section's names end in "2", as in "mImage2", and are optional: a layout with one
    // section still binds.
    for (Section& section : mSections) {
        const bool isFirst = &section == &mSections[0];
        const std::string ending = isFirst ? "" : "2";
        const Binder::Need need = isFirst ? Binder::Required : Binder::Optional;
        layout.member("mImage" + ending, section.image, need);
        layout.member("mMsg" + ending, section.message, need);
        layout.member("mDesc" + ending, section.description, need);
        layout.member("mLeftTimeLabel" + ending, section.timeCaption, need);
        layout.member("mLeftTime" + ending, section.time, need);
    }
    BIND_OPTIONAL(layout, mSection2);
    layout.button("onConfirmClicked", this, &VeskWeekendEventInfoPopup::close);
}

VeskWeekendEventInfoPopup::Section* VeskWeekendEventInfoPopup::alienSection()
{
    // With a daily event code of 3 the aliens take the second section, with 0 the first; outside
    // the rest phase they have none.
    return racewar::phase() == racewar::kRest ? &mSections[calendar().dailyEventCode > 0 ? 1 : 0] : nullptr;
}

void VeskWeekendEventInfoPopup::updateData()
{
    if (const int code = calendar().dailyEventCode; code > 0) {
        const auto text = [code](const std::string& key) {
            // The code is part of the key: 3 reads "msg_event3" and "desc_event3", with the
            // event's value put in for {{value}}.
            return filled(term(key + std::to_string(code)), {{"{{value}}", calendar().dailyEventValue}});
        };
        mSections[0].show(text("msg_event"), text("desc_event"), code);
    }
    if (Section* aliens = alienSection())
        aliens->show(term("msg_event_alien"), term("desc_event_alien"), kAlienPicture);
    const Section& second = mSections[1]; // the daily event may have ended since it opened
    // The second section shows only when both events are on.
    setShown({mSection2, second.image, second.message, second.description, second.timeCaption, second.time},
             alienSection() == &second);
    // Has to follow the show() calls, which set the other caption. The first section gets this one
    // whichever event fills it.
    setText(mSections[0].timeCaption, term("pack_time"));
    mClock.watch(kServerTime, {this, &VeskWeekendEventInfoPopup::showTimes});
    mEvents.watch(events, {this, &VeskWeekendEventInfoPopup::updateData});
}

void VeskWeekendEventInfoPopup::showTimes(int)
{
    // At code 0 and no time left, the zero is still written. Aliens in the first section then
    // overwrite it, so they must come second.
    if (calendar().dailyEventCode > 0 || calendar().dailyEventLeft == 0) // it may just have ended
        mSections[0].showTime(calendar().dailyEventLeft);
    if (Section* aliens = alienSection())
        aliens->showTime(store(racewar::kClock).number());
}

void VeskWeekendEventInfoPopup::Section::show(const std::string& headline, const std::string& details, int picture)
{
    setText(message, headline);
    setText(description, details);
    // A picture without a file falls back to number 1, "weekend-event-1.png".
    setImage(image, pictureOf(isVeskFileExist(pictureOf(picture)) ? picture : kAnyPicture));
    setText(timeCaption, term("time_dropevent"));
}

void VeskWeekendEventInfoPopup::Section::showTime(int64_t seconds)
{
    setText(time, waitText(seconds));
}
