#pragma once

#include "engine/objects/Callback.h"

#include <string>

class Node;
namespace Json
{
class Value;
}

// Other features' way into the store. The store itself opens with `features::pushShop(code)`.

// --- What a product or reward would give. Records are in the form of the server's. ---

struct HeroPreview {
    /// For a special hero: tells its place in the codex.
    int specialId = 0;
    /// A file; when it exists, a button opens it.
    std::string fullPicture{};
    std::string desc{};
};
void showHeroPreview(const Json::Value& hero, const HeroPreview& more = {});
/// A special hero, in the form that fits the player's level.
void showMarketHeroInfoPopup(int specialId, bool withCollectedImage = false);
void showTronPreview(const Json::Value& tron);

// --- What the player has just received. `then` follows unless the player goes to the hero scene instead. ---

void showHeroReceived(const Json::Value& hero, const Callback<>& then = {});
void showTronReceived(const Json::Value& tron, const Callback<>& then = {});

// --- Shops in other features' scenes: pages as large as the window that keep its upper 124 points free ---

/// The race war's. Its back key pops the scene.
Node* makeMedalShop();
/// `counted`: "C07707" has come, with the owned bounty and trophies. Its back key goes home.
Node* makeConquestShop(const Callback<>& counted = {});
/// Its back key goes home.
Node* makeLeagueShop();
