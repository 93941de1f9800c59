/*
 * Draws sprites into a small picture and reads single pixels back; textures take their colour as
 * alpha, blue, green, red, while pixels come back as red, green, blue, with rows counted from the
 * top.
 */
#include "engine/drawing/Sprite.h"
#include "tests/engine/Picture.h"

namespace
{
class SpriteTest : public PictureTest
{
};

TEST_F(SpriteTest, DrawsItsPictureAtItsPlaceWithoutItsNeighboursOnThePage)
{
    plain("red", 8, 8, 0xff0000ff);
    auto* sprite = create<Sprite>(Frame::whole(plain("green", 8, 8, 0xff00ff00)));
    plain("blue", 8, 8, 0xffff0000);
    sprite->setPosition(100, 20);
    sprite->setScale(5, 2); // smoothing reaches beyond the picture's edge
    draw(sprite);
    // 40 × 16 points around (100, 20) cover x 80 to 119 and, in a picture 100 high, rows 72 to 87
    // from the top.
    EXPECT_EQ(at(100, 80), 0x00ff00);
    EXPECT_EQ(at(80, 72), 0x00ff00);
    EXPECT_EQ(at(119, 87), 0x00ff00);
    EXPECT_EQ(at(79, 80), 0);
    EXPECT_EQ(at(120, 80), 0);
    EXPECT_EQ(at(100, 88), 0);

    sprite->setAnchor(0, 0);
    // The half turn lays its 40 points to the left of the anchor, back into the picture.
    sprite->setRotation(180);
    sprite->setPosition(kWidth + 10, 50); // it reaches in from beyond the edge
    draw(sprite);
    EXPECT_EQ(at(190, 58), 0x00ff00);
}

TEST_F(SpriteTest, HalfOpaqueAdditiveOnesFadeWithTheirGroup)
{
    auto* group = create<Node>();
    group->setCanFade(true);
    group->setOpacity(128);
    auto* below = create<Sprite>(Frame::whole(plain("red", 8, 8, 0xff0000ff)));
    auto* above = create<Sprite>(Frame::whole(plain("half", 8, 8, 0x80ffffff)));
    above->setBlend(Blend::Additive);
    group->addChild(below);
    group->addChild(above);
    group->setPosition(50, 50);
    draw(group);
    // Each sprite fades by itself: red gives 128, and the half-opaque white adds a quarter of 255,
    // about 64, to each channel. Red becomes 192, or 0xc0, the others 0x40.
    EXPECT_EQ(at(50, 50), 0xc04040);
}

TEST_F(SpriteTest, ANewTextureKeepsOnlyALaidOutCutOut)
{
    Texture* small = plain("small", 10, 10, 0xffffffff);
    Texture* large = plain("large", 30, 20, 0xffffffff);

    auto* whole = create<Sprite>(Frame::whole(small));
    whole->setTexture(large);
    EXPECT_EQ(whole->contentSize(), (Size{30, 20}));

    auto* cut = create<Sprite>(Frame{small, {2, 2, 5, 5}});
    cut->setTexture(large);
    EXPECT_EQ(cut->frame().rect, (Rect{2, 2, 5, 5}));
    cut->setTexture(nullptr);
    cut->setImage("missing.png");
    // Neither a null texture nor a missing image replaces what is there.
    EXPECT_EQ(cut->texture(), large);
    cut->setWholeTexture(large);
    EXPECT_TRUE(cut->frame().isWhole());

    auto* sized = create<Sprite>();
    sized->setContentSize({12, 12});
    sized->setTexture(large);
    EXPECT_EQ(sized->contentSize(), (Size{12, 12}));
}
} // namespace
