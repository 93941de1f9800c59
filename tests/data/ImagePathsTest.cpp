/*
 * Checks how ids and names become picture paths when the picture is there, when it is absent and
 * when a name points out of its folder. The tests put files into a data folder and ask Terms or
 * DataItem for a path before or after. The answer depends on what lies in the folder at that
 * moment, so the order of put and question matters.
 */
#include "data/DataItem.h"
#include "data/DataShip.h"
#include "data/DataShipType.h"
#include "data/Terms.h"
#include "tests/data/DataFolder.h"

namespace
{
using ImagePathsTest = DataFolder;

TEST_F(ImagePathsTest, AnUnknownIdShowsTheNeutralPicture)
{
    // Each row pairs a question with the path it must give once that file exists. Numbers need not
    // reach the name unchanged: 24 becomes 21 in ts_321, 14 becomes 12 in tl_312, and for building
    // 2 the last argument 10 picks picture 2.
    const std::pair<std::function<std::string()>, const char*> kPictures[] = {
        {[] { return Terms::getTronImageSmallPath(3, 24); }, "hero/small/ts_321.png"},
        {[] { return Terms::getTronImageLargePath(3, 14); }, "hero/large/tl_312.png"},
        {[] { return Terms::getExterImageSmallPath(3, 4); }, "hero/small/es_304.png"},
        {[] { return Terms::getTitleSmallImagePath(7); }, "img/icon_rank/ching_a_007.png"},
        {[] { return Terms::getPlanetImagePath(5, 1); }, "img/asset/p-5-0.png"},
        {[] { return Terms::getBuildingImagePath(0, 7, 0); }, "img/planet/planet_struct_7_1.png"},
        {[] { return Terms::getBuildingImagePath(0, 2, 10); }, "img/planet/planet_struct_2_2.png"},
        {[] { return Terms::getPlanetScapeBuildingImagePath(0, 2, 30); }, "img/planet/planet_scape_1_s2_3.png"},
        {[] { return Terms::getMyItemMediumImagePath(-1); }, "img/blank.png"},
        {[] { return Terms::getMyItemMediumImagePath(12); }, "img/asset/item_12.png"},
        {[] { return Terms::getHeroGradeIconPath("A"); }, "img/icon/i-g-hero-A.png"},
        {[] { return Terms::getTronEffectIconPath(25); }, "img/icon/i-tron-eng.png"},
        {[] { return Terms::getTronOptionIconPath(7); }, "img/icon/i-tron-skill.png"},
        {[] { return Terms::getWarBalanceIconImagePath(110); }, "img/icon/i-war-balance-a1.png"},
        {[] { return Terms::getDecoTexturePath("frame/a.png"); }, "img/deco/frame/a.png"},
        {[] { return DataItem::getItemPath(9); }, "img/asset/inven-m-9.png"},
    };
    for (const auto& [picture, path] : kPictures) {
        // Asked before and after put: an absent picture must give some other, non-empty path, and
        // that first answer must not stick.
        EXPECT_NE(picture(), path);
        EXPECT_NE(picture(), "");
        put(path, "picture");
        EXPECT_EQ(picture(), path);
    }
    EXPECT_EQ(Terms::getTronEffectIconPath(99), "img/icon/i-tron.png");
    EXPECT_EQ(DataItem::getItemPath(1), "img/asset/inven-m-0.png");
    EXPECT_EQ(DataItem::getItemBigPath(1), "img/asset/item_0.png");
    EXPECT_EQ(Terms::getEffectIconPath("beam"), "img/icon/i-beam.png");
    EXPECT_EQ(Terms::getEffectIconPath("?"), "img/icon/i-r-gold-a.png");
}

TEST_F(ImagePathsTest, NamesFromOutsideStayInTheirFolder)
{
    // secret.png stands where ../../secret.png leads from img/deco. The folder ship- must exist
    // too, because ship-/../../../secret.png climbs to the top through it.
    put("secret.png", "");
    put("img/deco/x.png", "");
    put("img/icon/x.png", "");
    put("img/icon/ship-/x.png", "");
    for (const std::string name :
         {"../../secret.png", "/secret.png", "a/../../../secret.png", "..\\..\\secret.png", ""}) {
        EXPECT_EQ(Terms::getDecoTexturePath(name), "img/deco/not_img.png") << name;
        EXPECT_EQ(Terms::getIconTexturePath(name), "img/icon/not_img.png") << name;
    }
    EXPECT_EQ(Terms::getConquerEnemyShipPath("/../../../secret"), "img/icon/ship-N.png");
    EXPECT_EQ(Terms::getNPCMessageImagePath(1, "/../../secret"), "img/asset/npc-r1-101.png");
}

TEST_F(ImagePathsTest, TheSpeakerOfAMessageIsOfTheRaceElseOfNone)
{
    // With no picture put, the answer is r1-101. Then r0 serves for race 2, until the picture of
    // r2 is put and wins although r0 is still there.
    EXPECT_EQ(Terms::getNPCMessageImagePath(2, "205"), "img/asset/npc-r1-101.png");
    put("img/asset/npc-r0-205.png", "");
    EXPECT_EQ(Terms::getNPCMessageImagePath(2, "205"), "img/asset/npc-r0-205.png");
    put("img/asset/npc-r2-205.png", "");
    EXPECT_EQ(Terms::getNPCMessageImagePath(2, "205"), "img/asset/npc-r2-205.png");
}

TEST_F(ImagePathsTest, AHyperShipLooksLikeItsClass)
{
    put("data/vqdata_ship.xml", R"(<ShipData><ShipInfo><ID>11</ID><type>4</type></ShipInfo><ShipInfo><ID>90</ID>
        <type>9</type><hyper>1</hyper></ShipInfo></ShipData>)");
    // Ship 90 has type 9 but is the hid of ship type 3, so its picture is t3. Ship 12 is in
    // neither table and gets r1-t1.
    put("data/vqdata_shiptype.xml",
        "<shiptypedata><shiptypeinfo><id>3</id><hid>90</hid></shiptypeinfo></shiptypedata>");
    DataShip::getInstance()->init();
    DataShipType::getInstance()->init();
    put("img/asset/f-rl-r2-t4-d2.png", "");
    put("img/asset/f-rl-r2-t3-d2.png", "");
    EXPECT_EQ(Terms::getFleetSmallImagePath(11, 2), "img/asset/f-rl-r2-t4-d2.png");
    EXPECT_EQ(Terms::getFleetSmallImagePath(90, 2), "img/asset/f-rl-r2-t3-d2.png");
    EXPECT_EQ(Terms::getFleetSmallImagePath(12, 2), "img/asset/f-rl-r1-t1-d2.png");
}
} // namespace
