#pragma once

#include "bases/Popup.h"
#include "core/LostAnswer.h"

/// The steps of the order that a popup is there for: it closes when that is done, and then tells the result. The same
/// after a lost answer, when `fetch` and `isDone` have found it done as in `tellIfDone`.
template <class Fetch>
Order thenClose(Popup* popup, Fetch fetch, const Callback<>& redraw, const std::function<bool()>& isDone,
                const Callback<>& tell)
{
    return {.ifLost = popup->closeAndFetch(tellIfDone(popup, fetch, redraw, isDone, tell)),
            .done = {popup, [popup, tell] { popup->closeThen(tell); }},
            .afterShop = popup->afterShop};
}
