/*
 * Checks that leaving out covered or clear pictures saves draw calls without changing a pixel, and
 * that the software renderer shows the same as the default one. The helpers build textures from a
 * colour function and place nodes around the middle of the small screen; channelsOf draws a tree
 * and splits each pixel into its channels, so that two drawings can be compared with a small
 * tolerance. The software tests stop the engine, set the driver hint and then call SetUp again, in
 * this order.
 */
#include "engine/controls/ScrollView.h"
#include "engine/drawing/ColorLayer.h"
#include "engine/drawing/NinePatch.h"
#include "engine/drawing/Sprite.h"
#include "tests/engine/Picture.h"

namespace
{
class OcclusionTest : public PictureTest
{
protected:
    static Frame painted(const std::string& name, int side, const std::function<uint32_t(int x, int y)>& color)
    {
        std::vector<uint32_t> pixels;
        for (int i = 0; i < side * side; ++i)
            pixels.push_back(color(i % side, i / side));
        return Frame::whole(textures().fromPixels(name, side, side, pixels.data()));
    }

    template <class T> static T* inTheMiddle(T* node, Size size)
    {
        node->setContentSize(size);
        // The extra 0.3 keeps the side edges off whole pixels: a centred node 190 wide reaches
        // from 5.3 to 195.3.
        node->setPosition(kWidth / 2 + 0.3f, kHeight / 2);
        return node;
    }

    /// No two places of it have the same colour.
    static Sprite* ground()
    {
        // With a side of 64, red and green reach 63 * 4 = 252, so neither spills into the next
        // channel.
        const auto shades = [](int x, int y) { return 0xff000000u | y * 4 << 8 | x * 4; };
        return inTheMiddle(create<Sprite>(painted("ground", 64, shades)), {190, 96});
    }

    static NinePatch* panel(uint32_t rim, uint32_t middle)
    {
        auto* patch = create<NinePatch>();
        // The smallest distance to the four edges decides, which gives a rim 3 pixels wide. The
        // insets of 5 lie inside it, so the stretched part has the middle colour alone.
        const auto color = [=](int x, int y) { return std::min({x, y, 23 - x, 23 - y}) < 3 ? rim : middle; };
        patch->setFrame(painted("panel" + std::to_string(rim + middle), 24, color));
        patch->setInsets({5, 5, 5, 5});
        return inTheMiddle(patch, {160, 90});
    }

    // Fading from 255 to 254 moves a channel by a step or so, and rounding adds to that, so
    // equality would be too strict.
    static bool isAlike(int a, int b) { return std::abs(a - b) <= 4; }

    std::vector<int> channelsOf(Node* node)
    {
        draw(node);
        // Blue, green and red follow one another for each pixel, 200 * 100 * 3 = 60,000 values in
        // all.
        std::vector<int> channels;
        for (int i = 0; i < kWidth * kHeight; ++i)
            for (const int shift : {0, 8, 16})
                channels.push_back(at(i % kWidth, i / kWidth) >> shift & 255);
        return channels;
    }
};

TEST_F(OcclusionTest, LeavingOutWhatIsCoveredChangesNoPicture)
{
    constexpr uint32_t kBlue = 0xffff0000, kFaint = 0x40ff0000;
    // Each change is made after both nodes have joined the tree, and alters what the upper one may
    // hide: its outline, its blending, its clear parts or its place in the order.
    const std::pair<const char*, std::function<void(Sprite * below, NinePatch * above)>> cases[] = {
        {"as they are", [](Sprite*, NinePatch*) {}},
        {"over a mirrored picture", [](Sprite* below, NinePatch*) { below->setScale(-1); }},
        {"over a turned picture", [](Sprite* below, NinePatch*) { below->setRotation(10); }},
        {"turned", [](Sprite*, NinePatch* above) { above->setRotation(10); }},
        {"added", [](Sprite*, NinePatch* above) { above->setBlend(Blend::Additive); }},
        {"with a thin rim", [](Sprite*, NinePatch* above) { above->setInsets({}); }},
        {"hollow", [&](Sprite*, NinePatch* above) { above->setFrame(panel(kBlue, 0)->frame()); }},
        {"below", [](Sprite*, NinePatch* above) { above->setZ(-1); }},
        {"clipped",
         [](Sprite* below, NinePatch* above) {
             // The view is narrower than the picture and cuts it off, so only the part that shows
             // may count as cover.
             auto* view = create<ScrollView>();
             view->setViewSize({160, kHeight});
             view->setContentSize({kWidth, kHeight});
             below->parent()->addChild(view);
             view->addChild(above);
         }},
    };
    for (const auto& [name, change] : cases) {
        const Ref<Node> root = create<Node>();
        Sprite* below = ground();
        NinePatch* above = panel(kFaint, kBlue);
        root->addChild(below);
        root->addChild(above);
        change(below, above);
        // The first drawing may leave out what is covered, the second has to draw everything; the
        // two must look alike.
        const std::vector<int> covered = channelsOf(root);
        below->setOpacity(254); // what is faded covers nothing
        above->setOpacity(254);
        EXPECT_TRUE(std::ranges::equal(covered, channelsOf(root), isAlike)) << name;
    }
}

TEST_F(OcclusionTest, WhatIsHiddenOrClearNeverReachesTheGraphicsCard)
{
    const Ref<Node> root = create<Node>();
    root->addChild(ground());
    auto* cover = create<ColorLayer>(Color{0, 0, 255}, 255);
    cover->setContentSize({400, 400});
    root->addChild(cover);
    root->addChild(inTheMiddle(create<Sprite>(Frame::whole(plain("clear", 8, 8, 0))), {kWidth, kHeight}));
    draw(root);
    // One call is left for the cover: the ground is hidden behind it, and the last sprite has no
    // visible pixel.
    EXPECT_EQ(renderer().drawCalls(), 1);
    EXPECT_EQ(at(100, 50), 0x0000ff);

    // At half strength the cover hides nothing, so the ground is drawn again. It has no blue of
    // its own, so blue is 255 * 128 / 255 = 128.
    cover->setOpacity(128);
    draw(root);
    EXPECT_EQ(renderer().drawCalls(), 2);
    EXPECT_NEAR(at(100, 50) & 255, 128, 1);
}

TEST_F(OcclusionTest, SoftwareDrawsTheSamePicture)
{
    // The whole tree is built anew on each call, textures included, because the engine is stopped
    // between the two drawings.
    const auto draw = [this] {
        const Ref<Node> root = create<Node>();
        // At a side of 1000 the shades reach 999 / 4 = 249 and stay within their channels.
        const auto shades = [](int x, int y) { return 0xff000000u | y / 4 << 8 | x / 4; };
        root->addChild(inTheMiddle(create<Sprite>(painted("sky", 1000, shades)), {2000, 1000}));
        root->addChild(panel(0xff00ff00, 0xffff0000));
        auto* cover = create<ColorLayer>(Color{90, 60, 30}, 255);
        cover->setContentSize({400, 400});
        cover->setPosition(27, -311);
        root->addChild(cover);
        return channelsOf(root);
    };
    const std::vector<int> byCard = draw();
    // SetUp starts the engine only while no renderer is open, so without the stop the hint would
    // have no effect on this test.
    engine().stop();
    SDL_SetHintWithPriority(SDL_HINT_RENDER_DRIVER, "software", SDL_HINT_OVERRIDE);
    SetUp();
    EXPECT_TRUE(std::ranges::equal(byCard, draw(), isAlike));
}

TEST_F(OcclusionTest, SoftwareShowsALargeTurnedPictureAndNotItsNeighbour)
{
    engine().stop();
    SDL_SetHintWithPriority(SDL_HINT_RENDER_DRIVER, "software", SDL_HINT_OVERRIDE);
    SetUp();
    const Ref<Texture> neighbour = plain("neighbour", 500, 500, 0xffff0000);
    const Ref<Sprite> rays = create<Sprite>(Frame::whole(plain("rays", 500, 500, 0xff0000ff)));
    rays->setRotation(30);
    // Half strength makes faults between pieces visible: an overlap would be brighter than its
    // surroundings, a gap darker.
    rays->setOpacity(128);
    // Even the smallest side reaches 300 from the middle in each direction, while a screen corner
    // is about 112 away, so the turned picture covers every pixel.
    for (const float side : {600, 1300, 5000}) {
        draw(inTheMiddle(rays.get(), {side, side}));
        const int color = at(0, 0);
        EXPECT_NEAR(color, 0x800000, 0x010000) << side;
        for (int i = 0; i < kWidth * kHeight; ++i)
            ASSERT_EQ(at(i % kWidth, i / kWidth), color) << "a seam at " << i % kWidth << ", " << i / kWidth;
    }
}
} // namespace
