#pragma once

#include "core/CachedCard.h"

#include <json/json.h>

#include <cstdint>
#include <map>
#include <string>

/// The cards of heroes, trons and items, kept between visits: a list of hundreds opens at once the second time. Reached
/// as `keptCards()`.
class KeptCards : public Object
{
public:
    void loadCommonCCBData();
    CachedCard* getHeroNode(int64_t id);
    int checkHeroData(int64_t id) const;
    void setHeroNodeNeedRefreshForce(int64_t id, bool refresh);
    void updateHeroData(bool prune);
    void initHeroNodeCache();
    CachedCard* getTronNode(int64_t id);
    int checkTronData(int64_t id) const;
    void updateTronData(bool prune);
    void initTronNodeCache();
    Node* getItemNode(int id);
    bool hasItemNode(int id) const;

private:
    /// Cards by id, and the record that each was last handed out with.
    struct CardCache {
        std::string reply, list, layout;
        std::map<int64_t, Ref<CachedCard>> cards{};
        std::map<int64_t, Json::Value> records{};
    };
    CachedCard* cardOf(CardCache& cache, int64_t id);
    int compareCard(const CardCache& cache, int64_t id) const;
    void dropUnusedCards(CardCache& cache);
    void forgetCards(CardCache& cache);

    CardCache mHeroes{"C16000", "hero_list", "ccb/hero/VeskHeroOneSmall"};
    CardCache mTrons{"C16100", "tron_list", "ccb/hero/VeskTronOneNew"};
    std::map<int, Ref<Node>> mItemCards;
};

KeptCards& keptCards();
