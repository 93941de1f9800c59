#pragma once

#include "core/Store.h"

/// The yield of the last expedition: the stored "C02203".
struct ExpeditionResult {
    /// The numbers of the charted areas are their types.
    enum News { kNoNews, kPlanetFound, kFirstAreaCharted, kSecondAreaCharted };

    int resource = store("C02203.step").integer(); ///< numbered as in gifts
    int64_t amount = store("C02203.step2").number();
    int item = store("C02203.step3").integer();
    int news = store("C02203.step4").integer();
};
