/*
 * Turns the entries of a shop's data file into offers, and spreads the offers of one tab over
 * slots by their order number. The rewards already gone are passed in, so the same list of offers
 * serves each redraw.
 */
#include "store/exchange/ExchangeOffer.h"

#include "data/DataFiles.h"
#include "data/DataText.h"

#include <algorithm>
#include <map>

std::vector<ExchangeOffer> readExchangeOffers(const std::string& file, const char* path)
{
    pugi::xml_document document;
    loadXmlDoc(document, file);
    std::vector<ExchangeOffer> offers;
    for (const pugi::xml_node& entry : document.first_element_by_path(path).children("rewarddata")) {
        const int type = numberOf(entry, "type");
        // The attribute that holds the id depends on the type; whatever is neither hero nor tron
        // uses "item".
        const char* id = type == ExchangeOffer::kHero ? "heroid" : type == ExchangeOffer::kTron ? "tronid" : "item";
        offers.push_back({.rid = numberOf(entry, "rid"),
                          .tab = numberOf(entry, "tab"),
                          .order = numberOf(entry, "order"),
                          .type = type,
                          .id = numberOf(entry, id),
                          .amount = numberOf(entry, type == ExchangeOffer::kCrystals ? "crystal" : "item_num"),
                          .currency = numberOf(entry, "needitem"),
                          .price = numberOf(entry, "price"),
                          .name = textOf(entry, "name")});
    }
    return offers;
}

std::vector<std::optional<ExchangeOffer>> slotsOf(const std::vector<ExchangeOffer>& offers, int tab,
                                                  const std::set<int>& gone)
{
    // If no offer matches, the size comes to 0 - 1000 + 1 = -999, which the max below turns into
    // no slots.
    constexpr int kLatestFirstOrder = 1000;
    int lowest = kLatestFirstOrder, highest = 0;
    std::map<int, ExchangeOffer> byRid;
    for (const ExchangeOffer& offer : offers) {
        // Tab 0 takes the offers of all tabs.
        if (tab != 0 && offer.tab != tab)
            continue;
        byRid[offer.rid] = offer;
        // Gone offers count for the bounds too, so the other slots don't move when one runs empty.
        lowest = std::min(lowest, offer.order);
        highest = std::max(highest, offer.order);
    }
    std::vector<std::optional<ExchangeOffer>> slots(std::max(highest - lowest + 1, 0));
    // The map goes by rising rid, so the first offer to reach a slot is the lowest. With orders
    // from 3 to 5 there are three slots; if rids 7 and 9 both have order 5, slot 2 shows 9 only
    // once 7 is gone.
    for (const auto& [rid, offer] : byRid)
        if (!gone.contains(rid) && !slots[offer.order - lowest])
            slots[offer.order - lowest] = offer;
    return slots;
}
