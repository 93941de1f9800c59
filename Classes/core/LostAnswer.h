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

/// An order's `ifLost` for whatever has a result to tell, a claim or a purchase. Fetches what the order changes, with
/// one of the requests or any function that takes the next step, and redraws the screen. If the server turns out to
/// have carried the order out, tells the result in place of the dialog that says "try again". What another device has
/// taken first has none, and leads to `gone` if that is given.
template <class Fetch>
IfLost tellIfDone(Object* screen, Fetch fetch, const Callback<>& redraw, const std::function<bool()>& isDone,
                  const std::function<void()>& tell, const Callback<>& gone = {})
{
    const auto lost = [=] {
        if (gone && isGone())
            return gone();
        const auto arrived = [=, wasGone = isGone()] {
            const bool done = isDone() && !wasGone;
            if (done)
                withdrawError(); // before anything else is asked
            redraw();
            if (done)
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
/// The same for a screen that needs no redraw, or whose `fetch` redraws it.
template <class Fetch>
IfLost tellIfDone(Object* screen, Fetch fetch, const std::function<bool()>& isDone, const std::function<void()>& tell,
                  const Callback<>& gone = {})
{
    return tellIfDone(screen, fetch, {}, isDone, tell, gone);
}
