/*
 * Logs each call around shop and purchases. pushShop() answers false, as no scene has been pushed.
 */
#include "core/Features.h"
#include "hero/HeroNeighbours.h"
#include "missing/Missing.h"

bool features::pushShop(int)
{
    return notThereYet(), false;
}
void features::useActionPointItem()
{
    notThereYet();
}
void features::finishPurchase(Node*, const Reply&)
{
    notThereYet();
}
void features::receiveShopPrices(const Reply&)
{
    notThereYet();
}
void showMarketHeroInfoPopup(int, bool)
{
    notThereYet();
}
