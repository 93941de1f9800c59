/*
 * Sets up the exchange page for the conquest: one table of rules names its data file, its two
 * requests, its layouts and its texts, and the page built from it does the rest. Each update also
 * tells the surrounding scene to refresh its counts.
 */
#include "store/exchange/VeskConquerMarket.h"

#include "conquest/ConquestRun.h"

namespace
{
const ExchangeRules kConquestRules{
    .file = "vqdata_pursuitmarket.xml",
    .path = "pursuit_market_datas/rewarddatas",
    .info = {"A07707", "/_content/conquer_store_info.php"},
    .buy = {"A07708", "/_content/conquer_store_buy.php"},
    .record = "C07707",
    .cellLayout = "ccb/VeskConquerMarketOne",
    .emptyLayout = "ccb/VeskConquerMarketEmptyOne",
    .resultLayout = "ccb/VeskConquerMarketRewardPopup",
    .resultTag = tags::kConquerMarketReward,
    .question = "msg_pursuit_exchange",
    .costCaption = "cost_league_exchange",
    .resultTitle = "result_league_exchange",
    .soldOut = "msg_leagueshop_end",
    .owned = conquest::ownedInShop,
};
} // namespace

VeskConquerMarket::VeskConquerMarket() : ExchangePage(kConquestRules) {}

void VeskConquerMarket::updateData()
{
    // Called before the page's own update, so that the scene's counts are renewed in the same pass
    // as the offers.
    onCounted();
    ExchangePage::updateData();
}
