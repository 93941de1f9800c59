#pragma once

#include "store/inventory/Item.h"
#include "store/inventory/ItemRecord.h"

/// How the result of an item's use is told.
struct ItemResult {
    /// The types of the action popup.
    enum Form { kDone = 60, kReceived, kThreeElements };

    ItemResult(const Item& item, const ItemYield& yield);

    Form form;
    /// Each may be empty.
    std::string image, title, text, sound;
    bool bringsNewHero;
};
