/*
 * Pairs a price with its icon, name and the balance that the state store holds at the call; a Cost
 * that is kept doesn't follow later changes.
 */
#include "core/Cost.h"

#include "core/Store.h"
#include "data/Terms.h"

Cost crystalCost(int64_t price)
{
    return {"img/icon/i-r-crystal-d.png", term("crystal"), price, store("info.user.credit").number()};
}

Cost goldCost(int64_t price)
{
    return {"img/icon/i-r-gold-d.png", term("gold"), price, store("info.resource.gold.cur").number()};
}

Cost mineralCost(int64_t price)
{
    return {"img/icon/i-r-mineral-d.png", term("mineral"), price, store("info.resource.mineral.cur").number()};
}
