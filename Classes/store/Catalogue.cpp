/*
 * Builds the store's lists of offers and works out their prices. Lists of timed packages start
 * from entries in the state store and look up their products; the other lists walk the whole
 * catalogue and let a row function accept or drop each product. Prices and amounts come from the
 * stored price list first, with the catalogue as fallback. Nothing is kept here between calls, so
 * a list shows the state at the time it was asked for and has to be built again after a purchase.
 */
#include "store/Catalogue.h"

#include "core/Offers.h"
#include "core/Store.h"
#include "core/StoredClock.h"
#include "data/DataMarket.h"

#include <algorithm>

namespace
{
using Row = Offer::Row;
using OfferList = std::vector<Offer>;

constexpr int kFirstCrystalCode = 3020;

/// Every product of the catalogue, each in the category of its shelf.
OfferList allProducts()
{
    OfferList all;
    for (const pugi::xml_node& group : DataMarket::getDataMarketRootData().children("iteminfo"))
        for (const pugi::xml_node& product : group.child("subitems").children("subitem"))
            all.push_back({.product = product, .category = numberOf(group, "type")});
    return all;
}

/// A key of the state store that holds one timed package, or a list of them.
std::vector<JsonView> entriesOf(const char* key)
{
    const JsonView entries = store(key);
    // A package stored without a list around it counts as a list of one.
    if (!entries.isList())
        return entries.empty() ? std::vector<JsonView>() : std::vector{entries};
    std::vector<JsonView> all;
    for (const JsonView entry : entries)
        all.push_back(entry);
    return all;
}

OfferList namedPackages(const char* key, int category, Row row)
{
    OfferList offers;
    // An entry whose product the catalogue doesn't know is dropped. Packages that have run out
    // stay in; Offer::hasEnded() tells them apart.
    for (const JsonView entry : entriesOf(key))
        if (const pugi::xml_node product =
                DataMarket::getSubDataNodeByIdAndCode(entry("id").integer(), entry("code").integer()))
            offers.push_back({product, row, category, entry("time").number()});
    // Equal steps keep their stored order: steps 2, 1, 2 become the 1, then the two 2s as they
    // came.
    std::ranges::stable_sort(offers, {}, [](const Offer& offer) { return DataMarket::getStepByCode(offer.code()); });
    return offers;
}

OfferList firstCrystals()
{
    const pugi::xml_node product = DataMarket::getSubDataNodeByIdAndCode(shelf::kFirstCrystals, kFirstCrystalCode);
    return product ? OfferList{{product, Row::InApp, category::kMoneyPack}} : OfferList();
}

OfferList todaysPackages()
{
    OfferList offers;
    // Here products are matched by code alone, and packages with less than a second left are
    // dropped. Each offer keeps its shelf's category, while the row tells which of the two keys
    // named it.
    for (const auto& [key, row] : {std::pair{"event_pkg", Row::Event}, {"event_pkg2", Row::InApp}})
        for (const JsonView entry : entriesOf(key))
            for (const Offer& offer : allProducts())
                if (secondsUntil(entry("time").number()) >= 1 && offer.code() == entry("code").integer())
                    offers.push_back({offer.product, row, offer.category, entry("time").number()});
    return offers;
}

bool suitsLevel(const Offer& offer, int beginner)
{
    return offer.group() == shelf::kByLevel && offer.field("beginner").number() == beginner &&
           offers().isValidLevelPackage(offer.product);
}

/// The row that a banner's list gives a product; none when it doesn't offer it.
std::optional<Row> bannerRow(int banner, const Offer& offer)
{
    const int code = offer.code();
    const bool special = code == store("special.code").integer();
    if (banner == category::kBeginnerBanner && suitsLevel(offer, 1) && !offers().isCrystalPackBought(code))
        return Row::InApp;
    if (banner == category::kStarterBanner && offer.group() == shelf::kStarter && !offers().isStarterPackBought(code))
        return Row::Starter;
    if (banner == category::kLevelBanner && offer.group() == shelf::kSpecial && special)
        return Row::Level;
    // The special offer is let in from the level shelf even if it doesn't suit this empire;
    // endOfSpecial() then gives it an end.
    if (banner == category::kLevelBanner && (suitsLevel(offer, 0) || (offer.group() == shelf::kByLevel && special)))
        return Row::InApp;
    return {};
}

/// The end of a special offer that this empire's level alone would not show; else 0.
int64_t endOfSpecial(int list, const Offer& offer)
{
    const JsonView special = store("special");
    const bool named = list == category::kLevelBanner && offer.code() == special("code").integer();
    // A product that also suits the level gets 0, because it stays on the list after the special
    // offer is over.
    return named && !suitsLevel(offer, 0) ? special("time").number() : 0;
}

/// The same for a list of whole shelves.
std::optional<Row> shelfRow(int list, const Offer& offer)
{
    const int type = offer.groupType();
    // Two lists take in a second shelf type: resources (5) also show minerals (12), and boosters
    // (2) also show shields (4). It doesn't work the other way round: list 12 shows no shelf of
    // type 5.
    if (type != list && !(list == category::kResources && type == category::kMinerals) &&
        !(list == category::kBoosters && type == category::kShields))
        return {};
    if (type != category::kStarter)
        return type == category::kCrystals ? Row::Crystals : Row::Plain;
    // The first two places hold the codes of starter packs already bought; these are left out.
    const JsonView bought = store("info.user.starter");
    if (offer.code() == bought.at(0).integer() || offer.code() == bought.at(1).integer())
        return {};
    return Row::Starter;
}

JsonView priceEntry(int code, bool withAmount = false)
{
    // The first match wins. With withAmount, entries without data are passed over, so the price
    // and the amount of one code may come from different entries.
    for (const JsonView entry : store("C12820.price_list"))
        if (entry("code").integer() == code && !(withAmount && entry("data").empty()))
            return entry;
    return {};
}
} // namespace

OfferList offersOf(int list, bool firstCrystal)
{
    switch (list) {
    case category::kLevelPack:
        return namedPackages("special", list, Row::Level);
    case category::kEventPack:
        return namedPackages("event_pkg", list, Row::Event);
    case category::kMoneyPack:
        return firstCrystal ? firstCrystals() : namedPackages("event_pkg2", list, Row::InApp);
    case category::kTodayBanner:
        return todaysPackages();
    }
    // Banner lists are numbered from 20000 on. Today's banner was already answered above, so three
    // of them get here.
    const bool ofBanner = list >= category::kBeginnerBanner;
    OfferList offers;
    // An offer of a banner keeps its shelf's category, which decides how it is paid; elsewhere it
    // takes the list's, so minerals in the resources list count as resources.
    for (const Offer& offer : allProducts())
        if (const std::optional<Row> row = ofBanner ? bannerRow(list, offer) : shelfRow(list, offer))
            offers.push_back({offer.product, *row, ofBanner ? offer.category : list, endOfSpecial(list, offer)});
    return offers;
}

int64_t eventEndOf(const pugi::xml_node& product)
{
    const int kind = numberOf(product, "category");
    int64_t end = 0;
    // Products of other categories have no event and give 0. If several entries name the code, the
    // last one counts.
    if (kind == category::kEventPack || kind == category::kMoneyPack)
        for (const JsonView entry : entriesOf(kind == category::kEventPack ? "event_pkg" : "event_pkg2"))
            if (entry("code").integer() == numberOf(product, "code"))
                end = entry("time").number();
    return end;
}

bool Offer::hasEnded() const
{
    // An end of 0 means that the offer stays. The limit of one second matches the one in
    // todaysPackages().
    return ends > 0 && secondsUntil(ends) < 1;
}

std::string Offer::amount() const
{
    // Only this placeholder asks for a computed amount; any other text is shown as it stands.
    if (field("desc_amount") != "{{server_data}}")
        return field("desc_amount");
    if (category::isResource(groupType()))
        return std::to_string(getResourceAmount(code()).value_or(field("base").number()));
    return std::to_string(field("amount").number());
}

// --- Prices ---

std::optional<int> Price::discount() const
{
    if (listed <= 0 || charged < 0)
        return {};
    // 200 charged at 150 gives 25, and 3 charged at 2 gives 33. A higher charge gives a negative
    // number: 100 at 150 is -50. The lower bound keeps the cast within int, as 1 charged at
    // 2000000000 would fall far below it.
    return static_cast<int>(std::max<double>(100 - 100.0 * charged / listed, INT32_MIN));
}

std::optional<Price> getServerPrice(int code)
{
    const JsonView entry = priceEntry(code);
    if (!entry.exists())
        return {};
    // "price" is the list price and "price2" what is really charged.
    return Price{entry("price").integer(), entry("price2").integer()};
}

std::optional<int> getResourceAmount(int code)
{
    const JsonView entry = priceEntry(code, true);
    return entry.exists() ? std::optional(entry("data").integer()) : std::nullopt;
}

Price priceOf(const Offer& offer)
{
    const int listed = offer.field("price").number();
    // Plain and crystal rows have no sale price in the catalogue's terms: without a server price
    // both values are equal, so isOnSale() is false.
    const bool isPackage = offer.row != Row::Plain && offer.row != Row::Crystals;
    return getServerPrice(offer.code())
        .value_or(Price{listed, isPackage ? offer.field("sale_price").number() : listed});
}

bool hasSale(int groupType)
{
    return std::ranges::any_of(allProducts(), [=](const Offer& offer) {
        // Only the server's prices count here. A product without one compares 0 with 0 and is not
        // on sale, whatever sale price the catalogue has.
        return offer.groupType() == groupType && getServerPrice(offer.code()).value_or(Price()).isOnSale();
    });
}
