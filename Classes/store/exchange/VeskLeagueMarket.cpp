/*
 * Draws the league's exchange page according to the state of the season. While the stored status
 * lies in the open range, the base page shows the offers; otherwise the strip shows only why the
 * shop is closed. The balance of league points is written in both cases, and a watch on the open
 * state requests the shop's info anew.
 */
#include "store/exchange/VeskLeagueMarket.h"

#include "core/Format.h"
#include "core/Store.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "store/StoreRecord.h"

namespace
{
/// The league's status, from the applications to the rewards.
constexpr int kFirstOpen = 1, kLastOpen = 3;

bool isOpen()
{
    const int status = store("league.status").integer();
    // Both ends are included: 1, 2 and 3 are open, while 0 or 4 closes the shop.
    return status >= kFirstOpen && status <= kLastOpen;
}

// The owned function ignores which currency it is asked for and answers with the league points
// each time.
const ExchangeRules kLeagueRules{
    .file = "vqdata_leaguemarket.xml",
    .path = "league_market_datas",
    .info = {"A06011", "/_content/league_store_info.php"},
    .buy = {"A06012", "/_content/league_store_buy.php"},
    .record = "C06011",
    .cellLayout = "ccb/VeskLeagueMarketOne",
    .emptyLayout = "ccb/VeskDropEventInfoEmptyOne",
    .resultLayout = "ccb/VeskLeagueMarketRewardPopup",
    .resultTag = tags::kLeagueMarketReward,
    .question = "msg_league_exchange",
    .costCaption = "cost_league_exchange",
    .resultTitle = "result_league_exchange",
    .soldOut = "msg_leagueshop_end",
    .owned = [](int) { return leaguePoints(); },
};
} // namespace

VeskLeagueMarket::VeskLeagueMarket() : ExchangePage(kLeagueRules) {}

void VeskLeagueMarket::bind(Binder& layout)
{
    ExchangePage::bind(layout);
    BIND(layout, mLeaguePoint);
    // Keeps any text of the layout from showing until updateData writes the balance.
    setText(mLeaguePoint, "");
}

void VeskLeagueMarket::updateData()
{
    // Watches isOpen rather than the raw status, because a step from 1 to 2 changes nothing for
    // the shop.
    mSeason.watch(isOpen, {this, [this] { mStrip->requestInfo({.unasked = true}); }});
    setText(mLeaguePoint, number_format(leaguePoints()));
    if (isOpen())
        ExchangePage::updateData();
    else
        mStrip->showClosed(term("msg_league_shop_close"));
}
