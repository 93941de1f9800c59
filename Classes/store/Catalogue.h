#pragma once

#include "data/DataText.h"

#include <optional>
#include <string>
#include <vector>

/// A shelf's type, a product's category and a list's category are numbered alike.
namespace category
{
enum {
    kActionPoints = 1,
    kBoosters = 2,
    kCrystals = 3,
    kShields = 4,
    kResources = 5,
    kHeroItems = 6,
    kElements = 7,
    kApItems = 8,
    kStarter = 9,
    kItems = 10,
    kMedals = 11,
    kMinerals = 12,
    kLevelPack = 13,
    kEventPack = 14,
    kMoneyPack = 15,
    kDarkMatter = 16,
    kMoneyLevelPack = 17,

    // The lists behind the four banners.
    kBeginnerBanner = 20000,
    kStarterBanner,
    kTodayBanner,
    kLevelBanner,
};

constexpr bool costsMoney(int category)
{
    return category == kCrystals || category == kMoneyPack || category == kMoneyLevelPack;
}
/// The server says how much of these a purchase brings.
constexpr bool isResource(int category)
{
    return category == kResources || category == kElements || category == kMinerals || category == kDarkMatter;
}
} // namespace category

/// Shelves with a meaning of their own.
namespace shelf
{
enum {
    kGold = 102,
    kMineral = 103,
    kFirstCrystals = 302,
    kByLevel = 303,
    kStarter = 501,
    kMedals = 601,
    kSpecial = 701
};
}

/// A product that is shown but never sold.
constexpr int kShowpieceCode = 3010;

/// These products carry their price as a text in the store's currency.
constexpr bool isCrystalPack(int code)
{
    return code >= 3000 && code <= 3999;
}
constexpr bool countsTowardsDailyLimit(int code)
{
    return (code >= 1001 && code <= 2999) || (code >= 4001 && code <= 4999);
}

/// A product as a list offers it.
struct Offer {
    enum class Row { Plain, Crystals, Starter, Level, Event, InApp };

    pugi::xml_node product;
    Row row = Row::Plain;
    /// Decides how it is paid.
    int category = 0;
    /// The end of a package, in the server's time; 0 for one that stays.
    int64_t ends = 0;

    DataText field(const std::string& name) const { return textOf(product, name); }
    int code() const { return numberOf(product, "code"); }
    int group() const { return numberOf(product.parent().parent(), "id"); }
    int groupType() const { return numberOf(product.parent().parent(), "type"); }
    bool hasEnded() const;
    /// The yield of one purchase, as the row says it.
    std::string amount() const;
};

/// The offers of a category for the player now, in their order.
std::vector<Offer> offersOf(int category, bool firstCrystal = false);
/// When the event ends that offers this product; 0 when no event names it.
int64_t eventEndOf(const pugi::xml_node& product);

struct Price {
    int listed = 0, charged = 0;

    bool isOnSale() const { return listed != charged; }
    /// In whole percent, cut off; none for what was free before.
    std::optional<int> discount() const;
};

/// Looks into the stored price list.
std::optional<Price> getServerPrice(int code);
std::optional<int> getResourceAmount(int code);
/// In crystals: the server's, else the catalogue's.
Price priceOf(const Offer& offer);
/// Whether a product on a shelf of this type is sold below its list price.
bool hasSale(int groupType);
