#pragma once

#include "store/inventory/Item.h"

/// How the result of an item's use is told.
struct ItemResult {
    /// The types of the action popup.
    enum Form { kDone = 60, kReceived, kThreeElements };

    /// `data`: of the reply.
    ItemResult(const Item& item, const JsonView& data);

    Form form;
    /// Each may be empty.
    std::string image, title, text, sound;
    bool bringsNewHero;
};
