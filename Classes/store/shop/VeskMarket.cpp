/*
 * Marks the player as being in the shop between onEnter and onExit, in the shared offers, and
 * switches the bonus picture.
 */
#include "store/shop/VeskMarket.h"

#include "bases/Fill.h"
#include "core/Offers.h"
#include "engine/layouts/Layout.h"

void VeskMarket::bind(Binder& layout)
{
    BIND(layout, mBonusImg);
}

void VeskMarket::showBonusImg(bool visible)
{
    setShown(mBonusImg, visible);
}

void VeskMarket::onEnter()
{
    Layer::onEnter();
    showBonusImg(true);
    offers().inShop = true;
}

void VeskMarket::onExit()
{
    offers().inShop = false;
    Layer::onExit();
}
