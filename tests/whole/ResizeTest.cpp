/*
 * Checks that screens follow the size of the window. The first test opens a screen in one size,
 * changes to another and compares the list of visible nodes with that of a screen opened in the
 * final size. The second looks for a picture that covers the whole of an unusually tall or wide
 * window.
 */
#include "engine/scene/Application.h"
#include "engine/services/Log.h"
#include "tests/support/Fork.h"
#include "tests/support/Game.h"

#include <numeric>
#include <set>
#include <typeinfo>

namespace
{
constexpr Size kWide{1136, 640}, kSmall{960, 640}, kHigh{960, 720};

struct ResizeTest : GameTest {
    /// Where all that is seen stands in the end, a line for each.
    std::string placesAfter(const std::string& way, Size atFirst, Size atLast)
    {
        return inACopy([&] {
            engine().resize(atFirst);
            wait(1);
            open(way);
            engine().resize(atLast);
            wait(3);
            // Sorted, so the order in which the nodes are visited doesn't count, while two nodes
            // with the same line are both kept.
            std::multiset<std::string> places;
            eachNode(runningScene(), [&](const Node* node) {
                const bool isGroup = typeid(*node) == typeid(Node);
                const Point middle = middleOf(node);
                const Size size = node->contentSize();
                if (!isGroup && size != Size() && node->isShown())
                    places.insert(format("%s around %.0f, %.0f: %.0f x %.0f\n", node->name().c_str(), middle.x,
                                         middle.y, size.width, size.height));
            });
            // Has no line break at its end, unlike a list of places. By that the test tells a
            // failed opening, or an empty screen, from a result worth comparing.
            return HasFailure() ? "can't be opened" : std::accumulate(places.begin(), places.end(), std::string());
        });
    }
};
} // namespace

TEST_F(ResizeTest, WhatStaysOpenStandsAsIfItHadBeenOpenedInTheNewWindow)
{
    enterHub();
    for (const char* way : {"VeskActionPopup", "VeskBreakMap", "VeskGameMain", "VeskGResearchCat", "VeskHeroFullPopup",
                            "VeskHeroScene", "VeskMarketShopDetailLevelOne", "VeskPlanetInterior", "VeskTResearchCat",
                            "VeskWarProcess", "VeskWorldMapArea"})
        for (const auto& [atFirst, atLast] : {std::pair{kSmall, kWide}, {kWide, kSmall}, {kHigh, kSmall}}) {
            // Opened and kept in the last size, this is the measure for the call below, in which
            // only the first size differs.
            const std::string opened = placesAfter(way, atLast, atLast);
            ASSERT_TRUE(opened.ends_with('\n')) << way << " " << opened;
            ASSERT_EQ(placesAfter(way, atFirst, atLast), opened)
                << way << " from " << atFirst.width << " x " << atFirst.height;
        }
}

TEST_F(ResizeTest, ATallOrWideWindowIsFilled)
{
    const auto fillsWindow = [](const Sprite* picture) {
        const Size window = windowSize(), size = picture->contentSize();
        // The window's corners are taken into the picture's own coordinates, where its bounds are
        // simply its content size.
        const Point from = picture->toLocal({}), to = picture->toLocal({window.width, window.height});
        return from.x >= 0 && from.y >= 0 && to.x <= size.width && to.y <= size.height;
    };
    enterHub();
    for (const Size pixels : {Size{960, 1080}, {2560, 720}}) {
        engine().resize(pixels);
        wait(1);
        for (const char* way : {"VeskGameMain", "VeskPlanetInterior", "VeskWarProcess"}) {
            open(way);
            EXPECT_TRUE(std::ranges::any_of(allOf<Sprite>(runningScene()), fillsWindow)) << way;
        }
    }
}
