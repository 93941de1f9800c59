/*
 * Goes through the shipped tables and checks that what they name can be found: a picture for an
 * id, a sound file for a key, a record in another table. valuesIn collects the different texts
 * that an XPath finds, and the tests turn them into paths or compare them with a second table.
 * Where no table lists the ids, one unknown id or name must still lead to an existing picture.
 * Setters that fill a sprite are turned into paths by shownBy.
 */
#include "core/VeskSound.h"
#include "data/DataFiles.h"
#include "data/DataItem.h"
#include "data/Terms.h"
#include "engine/drawing/Sprite.h"
#include "tests/support/Game.h"

#include <set>

/// The tables, pictures and sounds that ship with the game fit each other.
namespace
{
class ShippedDataTest : public GameTest
{
protected:
    ShippedDataTest() { load(); }

    /// The different texts that a path finds in a data file.
    static std::set<std::string> valuesIn(const std::string& file, const char* path)
    {
        pugi::xml_document document;
        // An EXPECT, because GoogleTest's fatal ASSERT macros return without a value and so cannot
        // stand in a function that returns a set.
        EXPECT_TRUE(loadXmlDoc(document, file + ".xml")) << file;
        std::set<std::string> values;
        for (const pugi::xpath_node& found : document.select_nodes(path))
            values.insert(found.node().child_value());
        // A path that finds nothing fails here, since the callers' loops over an empty set would
        // pass without checking anything.
        EXPECT_FALSE(values.empty()) << file << path;
        return values;
    }
};

using Picture = std::string (*)(int);
// Must stay an id without a picture. If one were shipped for 987, it would be taken for the
// neutral picture, and a real id that falls back to the true neutral one would pass unnoticed.
constexpr int kUnknown = 987;

// Hands the setter a new sprite and returns the path of the texture it then has, or an empty
// string if it has none.
std::string shownBy(const std::function<void(Sprite*)>& set)
{
    auto* sprite = create<Sprite>();
    set(sprite);
    return sprite->texture() ? sprite->texture()->path() : "";
}
} // namespace

TEST_F(ShippedDataTest, EveryIdHasAPictureOfItsOwn)
{
    // A lambda in this table must capture nothing, as Picture is a plain function pointer. The
    // XPath conditions choose the ids: [. mod 100 = 1] keeps 101 and 201 but drops 102, and [. >
    // 301] drops 301 itself.
    const struct {
        const char *file, *ids;
        Picture picture;
    } kFamilies[] = {
        {"vqdata_item", "/*/*/id", Terms::getMyItemImagePath},
        {"vqdata_item", "/*/*/id", Terms::getMyItemMiniImagePath},
        {"vqdata_dailybouns", "//image", DataItem::getItemBigPath},
        {"vqdata_market", "//code", Terms::getMarketItemImagePath},
        {"vqdata_market", "//category", Terms::getMarketCategoryImagePath},
        {"vqdata_skill", "/*/*/id", Terms::getSkillTypeIconPath},
        {"vqdata_heroleader", "/*/*/id", Terms::getLeaderTypeIconPath},
        {"vqdata_herodata", "//jid", Terms::getAbilityTypeIconPath},
        {"vqdata_weapon", "//ID", Terms::getEquipWeaponIconPath},
        {"vqdata_weapon", "//Type1", Terms::getAttackTypeIconPath},
        {"vqdata_armor", "//ID", Terms::getEquipArmorIconPath},
        {"vqdata_engine", "//ID", Terms::getEquipEngineIconPath},
        {"vqdata_device", "//id", Terms::getEquipDeiveIconPath},
        {"vqdata_ship", "//ID", Terms::getResearchIconPath},
        {"vqdata_ship", "//ID", [](int id) { return Terms::getFleetSmallImagePath(id, 2); }},
        {"vqdata_ship", "//ID", [](int id) { return Terms::getFleetBigImagePath(id, 2); }},
        {"vqdata_ship", "//ID", [](int id) { return Terms::getFleetBluePrintImagePath(id, 2); }},
        {"vqdata_ship", "//ID", [](int id) { return Terms::getFleetBattleImagePath(id, 2, 1); }},
        {"vqdata_formation", "//id", Terms::getFomationIconPath},
        {"vqdata_formation", "//id", Terms::getFomationIconSmallPath},
        {"vqdata_formation", "//id[. != 6001]", Terms::getFomationImagePath},
        {"vqdata_research", "//ID[. mod 100 = 1]", Terms::getGResearchIconPath},
        {"vqdata_building", "//ID", [](int id) { return Terms::getBuildingImagePath(0, id, id == 7 ? 3 : 50); }},
        {"vqdata_building", "//ID",
         [](int id) { return Terms::getPlanetScapeBuildingImagePath(0, id, id == 7 ? 3 : 50); }},
        {"vqdata_nick", "//id", Terms::getTitleSmallImagePath},
        {"vqdata_nick", "//id", Terms::getTitleLargeImagePath},
        {"vqdata_trondata", "//tid", [](int id) { return Terms::getTronImageSmallPath(1, id); }},
        {"vqdata_trondata", "//tid", [](int id) { return Terms::getTronImageLargePath(6, id); }},
        {"vqdata_tronoption", "//opid", [](int id) { return Terms::getExterImageSmallPath(1, id); }},
        {"vqdata_tronoption", "//opid", [](int id) { return Terms::getExterImageLargePath(6, id); }},
        {"vqdata_npcmonster", "/*/*/id[. > 301]", Terms::getNPCBossSmallImgePath},
        {"vqdata_npcmonster", "/*/*/id[. > 301]", Terms::getNPCBossLargeImgePath},
        {"vqdata_npcnew", "//image[. > 101]",
         [](int id) { return shownBy([=](Sprite* sprite) { Terms::setNPCImageSmall(sprite, id + 200, true); }); }},
        {"vqdata_herospecial2", "//image",
         [](int id) { return shownBy([=](Sprite* sprite) { Terms::setHeroImageSmallWithoutBack(sprite, id); }); }},
    };
    // The unknown id gives the neutral path, which must exist, and each listed id must give a
    // different one; two ids may share a picture. std::stoi throws on text that does not begin
    // with a number, so the XPath may find only numbers.
    for (const auto& [file, ids, picture] : kFamilies) {
        const std::string neutral = picture(kUnknown);
        EXPECT_TRUE(isVeskFileExist(neutral)) << file << " " << neutral;
        for (const std::string& id : valuesIn(file, ids))
            EXPECT_NE(picture(std::stoi(id)), neutral) << file << " " << id;
    }
    for (const std::string& name : valuesIn("vqdata_research", "//EffectIcon"))
        EXPECT_TRUE(isVeskFileExist(Terms::getEffectIconPath(name))) << name;
    // Stops at the first missing msg_event text, so the events must be numbered without a gap:
    // with 1, 2 and 4, the picture of 4 would not be looked for.
    for (int event = 1; Terms::hasTerm(format("msg_event%d", event)); ++event)
        EXPECT_TRUE(isVeskFileExist(format("img/icon/weekend-event-%d.png", event))) << event;
    for (const std::string& name : valuesIn("vqterm_tip_new", "//image | //default_img"))
        EXPECT_TRUE(isVeskFileExist("img/tips/" + name)) << name;
}

TEST_F(ShippedDataTest, WhatNoTableListsHasANeutralPictureToo)
{
    std::vector<std::string> paths{Terms::getPlanetImagePath(kUnknown),    Terms::getLeagueTrophyPath(kUnknown, 0),
                                   Terms::getOperatorBigPath(kUnknown, 0), Terms::getOperatorSmallPath(kUnknown, 0),
                                   Terms::getNPCMessageImagePath(0, "?"),  Terms::getEffectIconPath("?")};
    // The braced list deduces a single function pointer type, so only functions of the same
    // signature can join it; those that take a text have their own loop below.
    for (const Picture picture :
         {Terms::getServerImagePath, Terms::getServerPopulationImagePath, Terms::getPlanetBackImagePath,
          Terms::getRaceIconPath, Terms::getRaceIconBigPath, Terms::getRaceIconNanoPath, Terms::getRaceIconLargePath,
          Terms::getFleetNpcBattleImagePath, Terms::getMissionIconPath, Terms::getConquerEnemyImagePath,
          Terms::getLeagueIconPath, Terms::getLeagueIconVectorPath, Terms::getLeagueWinnerTrophyPath,
          Terms::getLeagueEndStatusIconPath, Terms::getWeponEffectImagePath, Terms::getAideImagePath,
          Terms::getTronEffectIconPath, Terms::getHyperUpCodeImagePath, Terms::getWarBalanceIconImagePath})
        paths.push_back(picture(kUnknown));
    for (const auto picture :
         {Terms::getHeroGradeIconPath, Terms::getNPCFeatureIconPath, Terms::getConquerEnemyShipPath,
          Terms::getConquerEnemyWeaponPath, Terms::getDecoTexturePath, Terms::getIconTexturePath})
        paths.push_back(picture("?"));
    for (const auto set : {Terms::setHeroImageFaceWithoutBack, Terms::setHeroImageNameWithoutBack})
        paths.push_back(shownBy([=](Sprite* sprite) { set(sprite, kUnknown, 0); }));
    paths.push_back(shownBy([](Sprite* sprite) { Terms::setHeroImageFullWithoutBack(sprite, kUnknown); }));
    paths.push_back(shownBy([](Sprite* sprite) { Terms::setConquerImageSmall(sprite, kUnknown); }));
    for (const std::string& path : paths)
        EXPECT_TRUE(isVeskFileExist(path)) << path;
}

TEST_F(ShippedDataTest, APortraitFillsTheFrameOfItsGrade)
{
    auto* frame = create<Sprite>();
    frame->setContentSize({50, 70});
    // Each row holds a hero id with the grade and portrait expected from it: 512 gives grade 5 and
    // portrait 12. The frame is reused, so a single child after each call shows that the previous
    // portrait was replaced.
    for (const auto& [hero, grade, portrait] : {std::tuple{512, 5, 12}, {2007, 2, 7}, {99203, 1, 0}}) {
        Terms::setHeroImageLarge(frame, hero);
        ASSERT_EQ(frame->children().size(), 1u);
        const auto* picture = frame->childByTag<Sprite>(1);
        EXPECT_EQ(frame->texture()->path(), format("hero/large/hero-grade-%d.png", grade));
        EXPECT_EQ(picture->texture()->path(), format("hero/large/hero-%d.png", portrait));
        // Compared with the size the frame has now, not with 50 by 70, so the check holds whether
        // or not the call resizes the frame.
        EXPECT_EQ(picture->boundingBox(), (Rect{0, 0, frame->contentSize().width, frame->contentSize().height}));
    }
}

TEST_F(ShippedDataTest, EverySoundKeyHasItsFile)
{
    // [not(*)] takes only elements without child elements, whose text is the file name.
    for (const std::string& file : valuesIn("vqdata_sound", "/sounddata/*[not(*)]"))
        EXPECT_TRUE(isVeskFileExist("sound/" + file)) << file;
}

TEST_F(ShippedDataTest, TheCommanderHasAllHisCallsAndAnUnknownSoundIsLogged)
{
    for (int call = 1; call <= 20; ++call)
        VeskSound::getInstance()->playEffect("sound_main" + std::to_string(call));
    // Must be asked before sound_main21 is played, as the message for that key also contains these
    // words.
    EXPECT_FALSE(logged("no sound"));
    VeskSound::getInstance()->playEffect("sound_main21");
    EXPECT_TRUE(logged("no sound for the key sound_main21"));
}

TEST_F(ShippedDataTest, WhatATableNamesStandsInItsOwn)
{
    // In each row the values of named in file must be among the ids in home. [. > 0] leaves out 0;
    // rows without it require every value to be listed. Ids are compared as text, so 07 would not
    // match 7.
    const struct {
        const char *file, *named, *home, *ids;
    } kLinks[] = {
        {"vqdata_herospecial2", "//skill_id[. > 0]", "vqdata_skill", "/*/*/id"},
        {"vqdata_herospecial2", "//leader_id[. > 0]", "vqdata_heroleader", "/*/*/id"},
        {"vqdata_herospecial2", "//job", "vqdata_herodata", "//jid"},
        {"vqdata_skill", "//adv_skill[. > 0]", "vqdata_skill", "/*/*/id"},
        {"vqdata_skill", "//need_item[. > 0] | //adv_item_id[. > 0]", "vqdata_item", "/*/*/id"},
        {"vqdata_market", "//item_id | //item_data/id", "vqdata_item", "/*/*/id"},
        {"vqdata_mission", "//item1_id", "vqdata_item", "/*/*/id"},
        {"vqdata_shiptype", "//hid", "vqdata_ship", "//ID"},
        {"vqdata_herotrain_stat", "//odd_id", "vqdata_odd", "/*/*/id"},
    };
    for (const auto& [file, named, home, ids] : kLinks) {
        const std::set<std::string> known = valuesIn(home, ids);
        for (const std::string& id : valuesIn(file, named))
            EXPECT_TRUE(known.contains(id)) << file << " names " << id << ", which " << home << " lacks";
    }
}
