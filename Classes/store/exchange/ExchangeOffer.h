#pragma once

#include <optional>
#include <set>
#include <string>
#include <vector>

/// One reward of an exchange shop's file.
struct ExchangeOffer {
    enum Type { kHero = 1, kTron, kCrystals, kItem };

    int rid = 0;
    /// 0 in a shop without tabs.
    int tab = 0;
    /// The slot of the strip. Offers with the same slot come one after the other.
    int order = 0;
    int type = 0;
    /// The id of the special hero, the special tron or the item.
    int id = 0;
    int amount = 0;
    /// The item that it is paid with.
    int currency = 0;
    int price = 0;
    std::string name{};
};

/// The "rewarddata" elements of a data file, below this path.
std::vector<ExchangeOffer> readExchangeOffers(const std::string& file, const char* path);

/// The slots of a tab from left to right, each with the lowest reward that isn't gone, or empty.
std::vector<std::optional<ExchangeOffer>> slotsOf(const std::vector<ExchangeOffer>& offers, int tab,
                                                  const std::set<int>& gone);
