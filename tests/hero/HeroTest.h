/*
 * Gives the hero tests their way into the hero scene and a view of its cards. openScene() comes
 * first, as the lookups search the running scene. cards() sets the order from left to right on
 * which cardIds() and the tests' indexes rely.
 */
#pragma once

#include "core/Store.h"
#include "hero/HeroRecord.h"
#include "hero/VeskHeroOneSmall.h"
#include "hero/VeskHeroScene.h"
#include "tests/support/Game.h"

class HeroTest : public GameTest
{
protected:
    using Mode = VeskHeroScene::Mode;
    using Ids = std::vector<int64_t>;

    // Null while a scene of another type runs, so check it where the scene may not be open yet.
    VeskHeroScene* scene() const { return dynamic_cast<VeskHeroScene*>(runningScene()); }

    void openScene(int mode)
    {
        enterHub();
        pushFeatureScene("VeskHeroScene", {.mode = mode, .fetchesFirst = true});
        settle();
        // Forgets the requests of the opening, so that a test sees its own.
        server.newRequests();
    }

    /// The hero cards of a list from left to right.
    std::vector<VeskHeroOneSmall*> cards(const std::string& list) const
    {
        std::vector<VeskHeroOneSmall*> found = allOf<VeskHeroOneSmall>(find(list + "/mScrollView"));
        std::ranges::sort(found, {}, [](const Node* card) { return card->position().x; });
        return found;
    }

    Ids cardIds(const std::string& list) const
    {
        Ids ids;
        for (const VeskHeroOneSmall* card : cards(list))
            ids.push_back(card->heroId());
        return ids;
    }

    // Counts shown nodes; one that matches by both its name and its handler counts once.
    int countNamed(const std::string& name) const
    {
        int count = 0;
        eachNode(runningScene(), [&](Node* node) {
            count += (node->name() == name || node->handlerName() == name) && node->isShown();
        });
        return count;
    }
};
