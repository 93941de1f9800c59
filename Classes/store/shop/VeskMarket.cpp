#include "store/shop/VeskMarket.h"

#include "bases/Fill.h"
#include "core/VeskCommon.h"
#include "engine/layouts/Layout.h"

void VeskMarket::bind(Binder& layout)
{
    layout.member("mBonusImg", mBonusImg);
}

void VeskMarket::showBonusImg(bool visible)
{
    setShown(mBonusImg, visible);
}

void VeskMarket::onEnter()
{
    Layer::onEnter();
    showBonusImg(true);
    common().inShop = true;
}

void VeskMarket::onExit()
{
    common().inShop = false;
    Layer::onExit();
}
