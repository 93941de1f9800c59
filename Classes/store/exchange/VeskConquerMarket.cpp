#include "store/exchange/VeskConquerMarket.h"

#include "core/Store.h"

namespace
{
constexpr int kBountyItem = 107, kTrophyItem = 108;

const ExchangeRules kRules{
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
    .owned = [](const JsonView& info, int currency) -> int64_t {
        return currency == kBountyItem ? info("step").number() : currency == kTrophyItem ? info("step2").number() : 0;
    },
};
} // namespace

VeskConquerMarket::VeskConquerMarket() : ExchangePage(kRules) {}

void VeskConquerMarket::updateData()
{
    onCounted();
    ExchangePage::updateData();
}
