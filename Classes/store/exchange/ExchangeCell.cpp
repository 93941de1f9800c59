/*
 * Draws one offer with its picture, text, price and gauge, and passes taps on. The strip hands
 * over the offer and itself; the cell keeps a copy of the offer and asks the strip how much of the
 * currency is owned. A tap on the slot gives the offer back to the strip for the question, while
 * the info button opens a preview without the strip.
 */
#include "store/exchange/ExchangeCell.h"

#include "bases/Bars.h"
#include "bases/Fill.h"
#include "data/DataItem.h"
#include "data/DataMarket.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "store/StoreApi.h"
#include "tron/TronRecord.h"

namespace
{
constexpr float kHeroScale = 0.7f, kHeroHeight = 180;
constexpr int kFaint = 50, kOpaque = 255;
} // namespace

void ExchangeCell::bind(Binder& layout)
{
    BIND(layout, mItemImg, mItemDesc, mDropIcon, mPrice, mHave, mItemInfoNode, mProgressBar, mFrame);
    BIND_OPTIONAL(layout, mItemInfo);
    layout.button("onItemBtnClicked", this, &ExchangeCell::onItemBtnClicked);
    layout.button("onItemInfoClicked", this, &ExchangeCell::onItemInfoClicked);
}

void ExchangeCell::show(const ExchangeOffer& offer, ExchangeStrip* strip)
{
    mOffer = offer;
    mStrip = strip;
    setTag(offer.rid);
    showReward();
    const int64_t owned = strip->owned(offer.currency);
    setImage(mDropIcon, DataItem::getItemPath(offer.currency));
    setText(mPrice, "/" + std::to_string(offer.price));
    setText(mHave, std::to_string(owned));
    showGauge(owned);
}

void ExchangeCell::showReward()
{
    // Heroes and trons alone have a preview. Their text is the bare name, while crystals and items
    // add the amount, as in " X 5".
    const bool hasPreview = mOffer.type == ExchangeOffer::kHero || mOffer.type == ExchangeOffer::kTron;
    setShown(mItemInfoNode, hasPreview);
    setOffered(mItemInfo, hasPreview);
    setText(mItemDesc, hasPreview ? mOffer.name : mOffer.name + " X " + std::to_string(mOffer.amount));
    // The types run from hero 1 through tron 2 and crystals 3 to item 4, so this range leaves out
    // heroes and unknown numbers.
    setShown(mItemDesc, mOffer.type >= ExchangeOffer::kTron && mOffer.type <= ExchangeOffer::kItem);
    if (mOffer.type == ExchangeOffer::kHero) {
        const pugi::xml_node hero = DataMarket::getSpecialHeroNodeByID(mOffer.id);
        Terms::setHeroImageLarge(mItemImg, numberOf(hero, "image"), numberOf(hero, "skill_id"));
        // Scale and height are set for heroes alone and not put back for other types, so each
        // offer needs a freshly read cell, as the strip provides.
        mItemImg->setScale(kHeroScale);
        setY(mItemImg, kHeroHeight);
    } else if (mOffer.type == ExchangeOffer::kTron) {
        const pugi::xml_node tron = DataMarket::getSpecialTronNodeByID(mOffer.id);
        setImage(mItemImg, Terms::getTronImageSmallPath(numberOf(tron, "grade"), numberOf(tron, "type")));
    } else if (mOffer.type == ExchangeOffer::kCrystals) {
        setImage(mItemImg, "img/icon/i-cristal-item.png");
    } else if (mOffer.type == ExchangeOffer::kItem) {
        setImage(mItemImg, Terms::getMyItemMediumImagePath(mOffer.id));
    }
}

void ExchangeCell::showGauge(int64_t owned)
{
    const bool affordable = owned >= mOffer.price;
    const Size room = mProgressBar->parent()->contentSize();
    // A price that is met takes the full height at once, so shareOf is asked only while something
    // is missing: 30 owned of 50 goes there, while 50 of 50 doesn't, nor does a price of 0 with
    // nothing owned.
    const float height = room.height * (affordable ? 1 : shareOf(static_cast<double>(owned), mOffer.price));
    mProgressBar->setVisible(height > 0);
    mProgressBar->setPreferredSize({room.width, height});
    mFrame->setOpacity(affordable ? kOpaque : kFaint);
}

void ExchangeCell::onItemBtnClicked()
{
    // The strip is held weakly, so a tap after it has gone does nothing.
    if (mStrip)
        mStrip->confirm(mOffer);
}

void ExchangeCell::onItemInfoClicked()
{
    // Crystals and items have no branch here; showReward hides their info node.
    if (mOffer.type == ExchangeOffer::kHero)
        showMarketHeroInfoPopup(mOffer.id);
    else if (mOffer.type == ExchangeOffer::kTron)
        showTronPreview(specialTronRecord(mOffer.id));
}
