/*
 * Keeps the game's events and purchases in two separate records of limited length, so a flood of
 * events can't push out a purchase.
 */
#include "platform/TrackingKit.h"

#include "platform/Recent.h"

TrackingKit& tracking()
{
    static TrackingKit instance;
    return instance;
}

void TrackingKit::trackEvent(const std::string& category, const std::string& name, int64_t value1, int64_t value2,
                             int64_t value3)
{
    keepRecent(events, {category, name, value1, value2, value3});
}

void TrackingKit::trackPurchase(const std::string& product, const std::string& currency, double price,
                                const std::string& user)
{
    keepRecent(purchases, {product, currency, price, user});
}
