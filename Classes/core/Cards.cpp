// A list of hundreds of cards opens at once the second time: cards are kept by id, and only those whose record has
// changed fill themselves again.

#include "core/VeskCommon.h"
#include "engine/layouts/Layout.h"

namespace
{
JsonView recordOf(const JsonView& list, int64_t id)
{
    for (const JsonView record : list)
        if (record.at("id").id() == id)
            return record;
    return {};
}
} // namespace

void VeskCommon::loadCommonCCBData()
{
    // The reader keeps what it has parsed: that makes the first list quick.
    for (const char* card : {"VeskHeroOneSmall", "VeskHeroEmpty", "VeskHeroUnlock", "VeskTronOneNew"})
        readLayout(std::string("ccb/hero/") + card, this);
}

CachedCard* VeskCommon::cardOf(CardCache& cache, int64_t id)
{
    const int change = compareCard(cache, id);
    cache.records[id] = recordOf(store(cache.reply).at(cache.list), id).json();
    if (change != 0) {
        CachedCard* card = cache.cards[id];
        card->needsRefresh = change == 1;
        card->setVisible(true);
        return card;
    }
    auto* card = readLayout<CachedCard>(cache.layout, this);
    if (card)
        cache.cards[id] = card;
    else
        cache.cards.erase(id);
    return card;
}

/// 0: nothing to compare with; 1: the record has changed; 2: it is the same.
int VeskCommon::compareCard(const CardCache& cache, int64_t id) const
{
    if (!cache.cards.contains(id))
        return 0;
    const Json::Value& now = recordOf(store(cache.reply).at(cache.list), id).json();
    const Json::Value& before = cache.records.at(id);
    return now.isNull() || before.isNull() ? 0 : now == before ? 2 : 1;
}

void VeskCommon::dropUnusedCards(CardCache& cache)
{
    // Only the cache holds them: no list shows them.
    std::erase_if(cache.cards, [](const auto& entry) { return entry.second->references() == 1; });
    std::erase_if(cache.records, [&](const auto& entry) { return !cache.cards.contains(entry.first); });
}

void VeskCommon::forgetCards(CardCache& cache)
{
    cache.cards.clear();
    cache.records.clear();
    setStore(cache.reply, Json::nullValue);
}

CachedCard* VeskCommon::getHeroNode(int64_t id)
{
    return cardOf(mHeroes, id);
}
int VeskCommon::checkHeroData(int64_t id) const
{
    return compareCard(mHeroes, id);
}
void VeskCommon::updateHeroData(bool prune)
{
    if (prune)
        dropUnusedCards(mHeroes);
}
void VeskCommon::initHeroNodeCache()
{
    forgetCards(mHeroes);
}

void VeskCommon::setHeroNodeNeedRefreshForce(int64_t id, bool refresh)
{
    if (auto card = mHeroes.cards.find(id); card != mHeroes.cards.end())
        card->second->forcedRefresh = refresh;
}

CachedCard* VeskCommon::getTronNode(int64_t id)
{
    return cardOf(mTrons, id);
}
int VeskCommon::checkTronData(int64_t id) const
{
    return compareCard(mTrons, id);
}
void VeskCommon::updateTronData(bool prune)
{
    if (prune)
        dropUnusedCards(mTrons);
}
void VeskCommon::initTronNodeCache()
{
    forgetCards(mTrons);
}

Node* VeskCommon::getItemNode(int id)
{
    Ref<Node>& card = mItemCards[id];
    if (!card)
        card = readLayout("ccb/VeskMarketMyItemOne", this);
    return card;
}

bool VeskCommon::hasItemNode(int id) const
{
    const auto card = mItemCards.find(id);
    return card != mItemCards.end() && card->second;
}
