/*
 * Runs an exchange shop by the rules it is given, which name its data file, stored record,
 * requests, layouts and texts. The offers are read once, and each drawing sets them against the
 * rewards that the record lists as gone. A tapped cell calls confirm, whose dialog sends the
 * order; then come the result popup, the display of a hero or tron, and a new info request. The
 * owner's callback runs after that request, so that it can draw the strip again.
 */
#include "store/exchange/ExchangeStrip.h"

#include "bases/Lists.h"
#include "core/Dialogs.h"
#include "core/Format.h"
#include "core/LostAnswer.h"
#include "core/Popups.h"
#include "core/Server.h"
#include "data/DataItem.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "hero/HeroRecord.h"
#include "store/StoreApi.h"
#include "store/StoreRecord.h"
#include "store/exchange/ExchangeCell.h"
#include "store/exchange/ExchangeResultPopup.h"
#include "tron/TronRecord.h"

#include <algorithm>

ExchangeStrip::ExchangeStrip(const ExchangeRules& rules, const Callback<>& changed)
    : mRules(rules), mChanged(changed), mOffers(readExchangeOffers(rules.file, rules.path))
{
}

void ExchangeStrip::bind(Binder& layout)
{
    BIND(layout, mScrollView, mEndText);
    setShown(mEndText, false);
}

JsonView ExchangeStrip::info() const
{
    return store(mRules.record);
}

std::set<int> ExchangeStrip::goneRewards() const
{
    std::set<int> gone;
    for (const JsonView rid : info()("id_list"))
        gone.insert(rid.integer());
    return gone;
}

int64_t ExchangeStrip::owned(int currency) const
{
    return mRules.owned(currency);
}

// --- Slots ---

void ExchangeStrip::show(int tab)
{
    constexpr float kGap = 20;
    const std::set<int> gone = goneRewards();
    std::vector<Node*> cells;
    bool offersAny = false;
    for (const std::optional<ExchangeOffer>& slot : slotsOf(mOffers, tab, gone)) {
        cells.push_back(readLayout(slot ? mRules.cellLayout : mRules.emptyLayout));
        // The cast tells a filled slot from an empty one. The layout for empty slots must not have
        // an ExchangeCell at its root, because the slot's offer is read whenever the cast
        // succeeds.
        if (auto* cell = dynamic_cast<ExchangeCell*>(cells.back())) {
            cell->show(*slot, this);
            offersAny = true;
        }
    }
    // Without tabs it is built again only after an exchange, which should leave it where it stands.
    placeStrip(mScrollView, cells, {.gap = kGap, .after = kGap, .keepsPlace = tab == 0});
    setText(mEndText, term(mRules.soldOut));
    // A tab without a single offer in the file shows the sold-out text as well.
    setShown(mEndText, !offersAny);
}

void ExchangeStrip::showClosed(const std::string& reason)
{
    placeStrip(mScrollView, {});
    // The reason borrows the label of the sold-out text, so the next call of show overwrites it.
    setText(mEndText, reason);
    setShown(mEndText, true);
}

// --- An exchange ---

/// The server decides whether the player has enough; the dialog only shows the shortage.
void ExchangeStrip::confirm(const ExchangeOffer& offer)
{
    const int currency = offer.currency;
    commonPopup2(
        {.body = filled(term(mRules.question), {{"{{name}}", offer.name}}),
         .costText = term(mRules.costCaption),
         .costs = {{DataItem::getItemPath(currency), DataItem::getNameById(currency), offer.price, owned(currency)}},
         .onButton0 = {this, [this, rid = offer.rid] { requestReward(rid); }}});
}

void ExchangeStrip::requestInfo(const Question& question)
{
    ask(mRules.info.id, mRules.info.endpoint, {}, mChanged, question);
}

void ExchangeStrip::requestReward(int rid)
{
    // Where the rules say that the reply names the reward, its rid is taken from there; otherwise
    // the ordered rid is the one shown.
    const auto exchanged = [this, rid](const Reply& reply) {
        showResult(mRules.replyNamesReward ? exchangedReward(reply.data()) : rid);
    };
    // Unlike requestInfo, this ends in the callback it is given instead of mChanged, so the step
    // that follows can look at the record just fetched.
    const auto fetch = [this](const Callback<>& next) { ask(mRules.info.id, mRules.info.endpoint, {}, next); };
    // When the answer is lost, the ordered rid among the gone rewards is the proof that the
    // exchange took place, and that rid is shown since there is no reply to read.
    order(
        mRules.buy.id, mRules.buy.endpoint, {{"rid", rid}},
        {.ifLost = tellIfDone(
             this, fetch, [=, this] { return goneRewards().contains(rid); }, [=, this] { showResult(rid); }, mChanged),
         .done = {this, exchanged}});
}

void ExchangeStrip::showResult(int rid)
{
    const auto bought = std::ranges::find(mOffers, rid, &ExchangeOffer::rid);
    // A rid that the data file doesn't list opens no popup.
    auto* popup = bought == mOffers.end() ? nullptr : readLayout<ExchangeResultPopup>(mRules.resultLayout);
    if (!popup)
        return;
    popup->setTag(mRules.resultTag);
    popup->setData(*bought, term(mRules.resultTitle));
    popups().addModalPopup(popup);
    // The callback takes a copy of the offer, as the iterator is local to this method and the
    // button is pressed later.
    popup->setButton0KCallback({this, [this, offer = *bought] { showReceived(offer); }});
}

void ExchangeStrip::showReceived(const ExchangeOffer& offer)
{
    // A hero or tron passes the refresh on to its own display. Crystals and items were fully shown
    // in the result popup, so for them it runs at once.
    const Callback<> refresh{this, [this] { requestInfo(); }};
    if (offer.type == ExchangeOffer::kHero)
        showHeroReceived(specialHeroRecord(offer.id, -1), refresh);
    else if (offer.type == ExchangeOffer::kTron)
        showTronReceived(specialTronRecord(offer.id), refresh);
    else
        refresh();
}
