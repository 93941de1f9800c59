/*
 * Fills the row of one product sold for crystals and starts its purchase when the button is
 * pressed. Boosters and shields also get a countdown to the end stored under "info.booster". The
 * button works the price out again at the press, so it doesn't depend on what was drawn earlier.
 */
#include "store/products/VeskMarketShopDetailOne.h"

#include "core/Dialogs.h"
#include "core/Features.h"
#include "core/Format.h"
#include "data/ImagePaths.h"
#include "engine/layouts/Layout.h"
#include "store/Showpieces.h"
#include "store/shop/VeskMarketScene.h"

namespace
{
constexpr int kFirstBoosterShelf = 201;
/// Shelf by shelf, the keys under "info.booster".
constexpr const char* kBoosters[] = {"gold", "mineral", "research", "product", "attack", "defence", "peace"};
} // namespace

void VeskMarketShopDetailOne::bind(Binder& layout)
{
    ProductRow::bind(layout);
    BIND(layout, mTutorialTarget, mImg, mName, mAmount, mEffect);
    layout.button("onBackButtonClicked", this, &VeskMarketShopDetailOne::onBackButtonClicked);
}

void VeskMarketShopDetailOne::updateData()
{
    features::tagForTutorial(mTutorialTarget, 601, 611, mOffer.code());
    setImage(mImg, ImagePaths::getMarketItemImagePath(mOffer.code()));
    setText(mName, mOffer.field("sub_name"));
    setText(mEffect, mOffer.field("effect"));
    setText(mAmount, category::isResource(mOffer.category) ? number_format(mOffer.amount()) : mOffer.amount());

    const Price price = priceOf(mOffer);
    showPrices(std::to_string(price.listed), std::to_string(price.charged), price.isOnSale());
    if (price.isOnSale())
        strikeOut(mSaleLine, mPrice);
    if (mOffer.groupType() == category::kBoosters || mOffer.groupType() == category::kShields)
        showBoosterTime();
}

// The shelf number gives the key: shelf 203 is index 2, "research", and the last one is 207,
// "peace". A shelf outside the table, or an end that is 0, leaves the row without this countdown.
void VeskMarketShopDetailOne::showBoosterTime()
{
    const int booster = mOffer.group() - kFirstBoosterShelf;
    if (booster < 0 || booster >= std::ssize(kBoosters))
        return;
    if (const int64_t end = store("info.booster").at(kBoosters[booster]).number(); end > 0)
        countDownTo(end);
}

void VeskMarketShopDetailOne::onBackButtonClicked()
{
    const VeskMarketScene* scene = VeskMarketScene::running();
    // The count of the day is kept by the running scene, so only that can be asked whether one
    // more piece is allowed. If not, error 992 takes the place of the purchase.
    if (scene && countsTowardsDailyLimit(mOffer.code()) && !scene->isEnableChinaMarketLimit(1))
        commonErrorPopup1("992");
    else
        buy(priceOf(mOffer).charged, DataText(mOffer.amount()).number());
}
