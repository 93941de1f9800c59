// A list of hundreds of cards opens at once the second time: cards are kept by id, and only those whose record has
// changed fill themselves again.

#include "core/KeptCards.h"

#include "core/Shared.h"
#include "core/Store.h"
#include "engine/layouts/Layout.h"

KeptCards& keptCards()
{
    return shared<KeptCards>();
}

void KeptCards::loadCommonCCBData()
{
    // The reader keeps what it has parsed: that makes the first list quick.
    for (const char* card : {"VeskHeroOneSmall", "VeskHeroEmpty", "VeskHeroUnlock", "VeskTronOneNew"})
        readLayout(std::string("ccb/hero/") + card);
}

CachedCard* KeptCards::cardOf(CardCache& cache, int64_t id)
{
    const int change = compareCard(cache, id);
    cache.records[id] = entryWithId(store(cache.reply).at(cache.list), id).json();
    if (change != 0) {
        CachedCard* card = cache.cards[id];
        card->needsRefresh = change == 1;
        card->setVisible(true);
        return card;
    }
    auto* card = readLayout<CachedCard>(cache.layout);
    if (card)
        cache.cards[id] = card;
    else
        cache.cards.erase(id);
    return card;
}

/// 0: nothing to compare with; 1: the record has changed; 2: it is the same.
int KeptCards::compareCard(const CardCache& cache, int64_t id) const
{
    if (!cache.cards.contains(id))
        return 0;
    const Json::Value& now = entryWithId(store(cache.reply).at(cache.list), id).json();
    const Json::Value& before = cache.records.at(id);
    return now.isNull() || before.isNull() ? 0 : now == before ? 2 : 1;
}

void KeptCards::dropUnusedCards(CardCache& cache)
{
    // Only the cache holds them: no list shows them.
    std::erase_if(cache.cards, [](const auto& entry) { return entry.second->references() == 1; });
    std::erase_if(cache.records, [&](const auto& entry) { return !cache.cards.contains(entry.first); });
}

void KeptCards::forgetCards(CardCache& cache)
{
    cache.cards.clear();
    cache.records.clear();
    setStore(cache.reply, Json::nullValue);
}

CachedCard* KeptCards::getHeroNode(int64_t id)
{
    return cardOf(mHeroes, id);
}
int KeptCards::checkHeroData(int64_t id) const
{
    return compareCard(mHeroes, id);
}
void KeptCards::updateHeroData(bool prune)
{
    if (prune)
        dropUnusedCards(mHeroes);
}
void KeptCards::initHeroNodeCache()
{
    forgetCards(mHeroes);
}

void KeptCards::setHeroNodeNeedRefreshForce(int64_t id, bool refresh)
{
    if (auto card = mHeroes.cards.find(id); card != mHeroes.cards.end())
        card->second->forcedRefresh = refresh;
}

CachedCard* KeptCards::getTronNode(int64_t id)
{
    return cardOf(mTrons, id);
}
int KeptCards::checkTronData(int64_t id) const
{
    return compareCard(mTrons, id);
}
void KeptCards::updateTronData(bool prune)
{
    if (prune)
        dropUnusedCards(mTrons);
}
void KeptCards::initTronNodeCache()
{
    forgetCards(mTrons);
}

Node* KeptCards::getItemNode(int id)
{
    Ref<Node>& card = mItemCards[id];
    if (!card)
        card = readLayout("ccb/VeskMarketMyItemOne");
    return card;
}

bool KeptCards::hasItemNode(int id) const
{
    const auto card = mItemCards.find(id);
    return card != mItemCards.end() && card->second;
}
