/*
 * Registers three classes with the layout system by name through a static object, so nothing has
 * to call it.
 */
#include "bases/PriorityScrollView.h"
#include "bases/ScrollHint.h"
#include "bases/VeskDailyEvent.h"
#include "core/AtStart.h"
#include "engine/layouts/Layout.h"

static const AtStart kBases([] {
    registerLayoutClass<PriorityScrollView>("PriorityScrollView");
    registerLayoutClass<ScrollHint>("ScrollHint");
    registerLayoutClass<VeskDailyEvent>("VeskDailyEvent");
});
