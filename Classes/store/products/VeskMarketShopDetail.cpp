/*
 * Keeps the list of products for one category and leads from a row to the confirmation popup. On
 * entering it either draws at once or first requests prices or status, and the answers end in
 * createList(). That refreshes the rows in place when the products are the same and builds them
 * anew otherwise. Rows call back through selectList() and tellOfEnd(), and a finished purchase
 * redraws the list.
 */
#include "store/products/VeskMarketShopDetail.h"

#include "bases/Lists.h"
#include "core/Calendar.h"
#include "core/Dialogs.h"
#include "core/Popups.h"
#include "core/Recharges.h"
#include "core/Refusals.h"
#include "core/Requests.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "store/products/ProductRow.h"
#include "store/purchase/VeskMarketShopDetailPopup.h"

namespace
{
constexpr size_t kMostRows = 20;
constexpr float kGap = 12, kFocusSeconds = 0.5f;

const char* layoutOf(Offer::Row row)
{
    switch (row) {
    case Offer::Row::Crystals:
        return "ccb/VeskMarketShopCrystalOne";
    case Offer::Row::Starter:
        return "ccb/VeskMarketShopDetailStarterOne";
    case Offer::Row::Level:
        return "ccb/VeskMarketShopDetailLevelOne";
    case Offer::Row::Event:
        return "ccb/VeskMarketShopDetailEventPackOne";
    case Offer::Row::InApp:
        return "ccb/VeskMarketShopDetailInappPackOne";
    default:
        return "ccb/VeskMarketShopDetailOne";
    }
}
} // namespace

// Both stand here, where ProductRow is a complete type; its header includes this class's header
// and not the other way round.
VeskMarketShopDetail::VeskMarketShopDetail() = default;
VeskMarketShopDetail::~VeskMarketShopDetail() = default;

VeskMarketShopDetail* VeskMarketShopDetail::make(int category, bool firstCrystal)
{
    auto* list = readLayout<VeskMarketShopDetail>("ccb/VeskMarketShopDetail");
    if (list) {
        // The category has to be set before the list enters the scene, because onEnter() chooses
        // its request by it.
        list->mCategory = category;
        list->mFirstCrystal = firstCrystal;
    }
    return list;
}

void VeskMarketShopDetail::bind(Binder& layout)
{
    BIND(layout, mScroll, mMsg, mDailyEvent);
}

void VeskMarketShopDetail::onEnter()
{
    Layer::onEnter();
    mDailyEvent->offer(mCategory == category::kHeroItems);
    // Boosters ask for the status each time, other categories ask for prices only while the store
    // has none.
    if (mCategory == category::kBoosters)
        reloadPacket(); // the rows count the boosters' times down
    else if (!store("C12820").exists())
        requestPriceInfo();
    else
        updateData();
}

void VeskMarketShopDetail::onExit()
{
    removeRows();
    Layer::onExit();
}

// --- Rows ---

void VeskMarketShopDetail::updateData()
{
    createList(true);
}

void VeskMarketShopDetail::refreshPrices()
{
    // Before the first rows exist there is nothing to refresh, and the pending answer will build
    // them.
    if (!mRows.empty())
        createList(false);
}

void VeskMarketShopDetail::createList(bool reset)
{
    std::vector<Offer> offers = offersOf(mCategory, mFirstCrystal);
    // The smaller of the two sizes only ever cuts the list: 25 offers become 20, while 8 stay 8.
    offers.resize(std::min(offers.size(), kMostRows));
    // The codes must match in number and order. Rows 11 and 12 are refreshed by offers 11 and 12,
    // but offers 12 and 11 rebuild the list, as a row's layout depends on its offer.
    if (!reset && std::ranges::equal(offers, mRows, {}, &Offer::code, [](auto& row) { return row->tag(); })) {
        for (size_t row = 0; row < offers.size(); ++row)
            mRows[row]->setOffer(this, offers[row]);
    } else {
        removeRows();
        addRows(offers);
    }
    showMessage();
    if (isOfBanner())
        scrollToFocus();
}

void VeskMarketShopDetail::removeRows()
{
    mScroll->removeAllChildren();
    mRows.clear();
}

void VeskMarketShopDetail::addRows(const std::vector<Offer>& offers)
{
    for (const Offer& offer : offers) {
        auto* row = readLayout<ProductRow>(layoutOf(offer.row));
        // A row whose layout cannot be read is skipped and the others still appear.
        if (!row)
            continue;
        row->setOffer(this, offer);
        mRows.emplace_back(row);
    }
    placeStrip(mScroll, {mRows.begin(), mRows.end()}, {.gap = kGap, .centred = true, .firstOnTop = true});
}

void VeskMarketShopDetail::showMessage()
{
    const bool hasNone = isOfBanner() && mRows.empty();
    // The starter banner shows its text above its packages too; other banners have a message only
    // when they are empty.
    setShown(mMsg, hasNone || mCategory == category::kStarterBanner);
    setText(mMsg, term(hasNone ? "msg_no_package" : "msg_starterpack"));
}

/// Brings the package into view that the player touched on its banner.
void VeskMarketShopDetail::scrollToFocus()
{
    // Reading the target also clears it, so a later redraw does not scroll the player back.
    const int code = std::exchange(calendar().packageBannerTarget, 0);
    if (code > 0)
        scrollToCell(mScroll, mScroll->container()->childByTag(code), kGap, kFocusSeconds);
}

// --- Buying ---

void VeskMarketShopDetail::tellOfEnd()
{
    commonErrorPopup1(refusal::kEventOver, {this, &VeskMarketShopDetail::reloadPacket});
}

void VeskMarketShopDetail::selectList(const Offer& offer, int serverNumber, int64_t boosterEnd)
{
    // Showpieces are not for sale, and an open popup keeps a second confirmation from being
    // stacked on it.
    if (offer.code() == kShowpieceCode || popups().hasPopup())
        return;
    Purchase purchase{.offer = offer,
                      .serverNumber = serverNumber,
                      .redraw = {this, &VeskMarketShopDetail::updateData},
                      .ended = {this, &VeskMarketShopDetail::tellOfEnd}};
    // A banner's own category says nothing about how its package is sold, so the product's
    // category takes its place. `offer` itself stays unchanged.
    if (isOfBanner())
        purchase.offer.category = offer.field("category").number();
    VeskMarketShopDetailPopup::show(purchase, boosterEnd);
}

// --- Requests ---

void VeskMarketShopDetail::requestPriceInfo()
{
    requestShopPrices({this, &VeskMarketShopDetail::onRecv_C12820});
}

void VeskMarketShopDetail::reloadPacket()
{
    requestStatus({this, &VeskMarketShopDetail::onRecv_C01200});
}

void VeskMarketShopDetail::onRecv_C12820()
{
    // The prices are taken in before the rows are built, so that the rows can draw with them.
    recharges().receivePrices();
    createList(true);
}

void VeskMarketShopDetail::onRecv_C01200()
{
    // New status seldom changes which products there are, so matching rows are kept and only given
    // their offers again.
    createList(false);
}
