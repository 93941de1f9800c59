#pragma once

#include "core/Dialogs.h"
#include "core/Popups.h"
#include "core/Refusals.h"
#include "core/Requests.h"
#include "core/Tags.h"
#include "data/Terms.h"

/// True for an order's `ifLost` when the answer did come: what was ordered is gone, since another device was faster.
inline bool isGone()
{
    return HttpGet::getInstance()->lastErrorCode() == kGone;
}

/// An order turns out to be done though its answer was lost: the dialog that says "try again" closes.
inline void withdrawError()
{
    popups().closePopup(tags::kError);
}

/// An order is done, but what it has brought was told in the lost answer alone.
inline void tellUnseen(const Callback<>& next = {})
{
    commonPopup1({.body = term("msg_gains_unheard"), .onButton0 = next});
}

/// Fetches what an order changes, with one of the requests or any function that takes the next step. If the answer was
/// lost but the server has carried it out, that is told in place of "try again".
template <class Fetch>
IfLost tellIfDone(Object* screen, Fetch fetch, const std::function<bool()>& isDone, const std::function<void()>& tell)
{
    const auto lost = [=] {
        const auto arrived = [=, wasGone = isGone()] {
            if (!isDone() || wasGone)
                return;
            withdrawError();
            tell();
        };
        const Callback<> next = Callback<>(screen, arrived).holding(); // a popup has closed by then
        if constexpr (std::is_invocable_v<Fetch, Callback<>>)
            fetch(next);
        else
            fetch(next, {});
    };
    return {screen, lost};
}
