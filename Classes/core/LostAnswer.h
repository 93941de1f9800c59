#pragma once

#include "core/Dialogs.h"
#include "core/Refusals.h"
#include "core/Requests.h"
#include "core/StoreWriting.h"
#include "data/Terms.h"

/// An order is done, but what it has brought was told in the lost answer alone.
inline void tellUnseen(const Callback<>& next = {})
{
    commonPopup1({.body = term("msg_gains_unheard"), .onButton0 = next});
}

/// Before an order whose answer alone tells what it has brought: should it get lost, the last one isn't taken for it.
inline void forgetAnswer(const char* answer)
{
    putStore(answer, Json::nullValue);
}

/// For the `isDone` of an order that takes from a figure: whether it is lower than now.
template <class Figure> auto hasFallen(Figure figure)
{
    return [figure, before = figure()] { return figure() < before; };
}

/// The same for one that adds to it.
template <class Figure> auto hasRisen(Figure figure)
{
    return [figure, before = figure()] { return figure() > before; };
}

/// An order's `ifLost` for whatever has a result to tell, a claim or a purchase. Fetches what the order changes, with
/// one of the requests or any function that takes the next step. If `isDone` finds then that the server has carried the
/// order out, tells the result in place of the dialog about the loss. `redraw` follows each fetch; `gone`, if given,
/// takes its place when another device was faster.
template <class Fetch>
IfLost tellIfDone(Object* screen, Fetch fetch, const std::function<bool()>& isDone, const std::function<void()>& tell,
                  const Callback<>& redraw = {}, const ReplyHandler& gone = {})
{
    const auto lost = [=](const Reply& reply) {
        const bool wasGone = reply.error() == kGone;
        if (gone && wasGone)
            return gone(reply);
        const auto arrived = [=] {
            const bool done = isDone() && !wasGone;
            if (done)
                withdrawError();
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
