#pragma once

#include "core/Store.h"

/// The yield of an item that was used: the stored "C14010". Mostly the id of what came out with its amount, or the
/// amount alone; a box of elements has one amount for each.
struct ItemYield {
    explicit ItemYield(const JsonView& reply = store("C14010"))
        : first(reply("step").integer()), second(reply("step2").integer()), third(reply("step3").integer())
    {
    }
    int first, second, third;
};
