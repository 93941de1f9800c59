#include "core/Features.h"
#include "missing/Missing.h"

void features::pushShop(int) { notThereYet(); }
void features::useActionPointItem() { notThereYet(); }
void features::finishPurchase(Node*, const Reply&) { notThereYet(); }
void features::receiveShopPrices(const Reply&) { notThereYet(); }
