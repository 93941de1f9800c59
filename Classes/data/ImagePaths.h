/*
 * Builds the path of a picture from an id, a number or a short text, and settles what to show when
 * the picture is missing. Numeric getters fill a file name pattern and hand it to image together
 * with a neutral picture; text that becomes part of a file name goes through named, which tests it
 * first. Getters that take a ship id also ask the ship tables, so those have to be loaded before.
 * Everything is static and the class holds no data.
 */
#pragma once

#include "engine/services/Log.h"

#include <string>

/// Where the pictures of heroes, items, ships and all else with an id stand. What the installed content doesn't know
/// shows a neutral picture of its kind, so each answer can be drawn as it is.
class ImagePaths
{
public:
    /// The picture, or the neutral one when the game has no such file.
    static std::string image(const std::string& path, const char* neutral);
    /// The same for a name that a server or a data file gives: it never leads out of the folder.
    static std::string named(const std::string& folder, const std::string& name, const std::string& ending,
                             const char* neutral);

    /// Heroes of every grade share their portraits: 1203 is portrait 203 in grade 1, 512 portrait 12 in grade 5.
    static int heroPortrait(int heroId) { return heroId < 1000 ? heroId % 100 : heroId % 1000; }
    // Has to split at 1000 just as heroPortrait does: 1203 gives grade 1, while dividing it by 100
    // would give 12. Ids below 100 give grade 0.
    static int heroGrade(int heroId) { return heroId < 1000 ? heroId / 100 : heroId / 1000; }

    // clang-format off
    static std::string getTronPartsImagePath(int id)               { return image(format("img/asset/item_%d.png", id),                "img/asset/item_0.png"); }
    // The id and the picture number stand together without a separator: id 5 of type 24 gives
    // ts_521.png, as tronPicture turns 24 into 21.
    static std::string getTronImageSmallPath(int id, int type)     { return image(format("hero/small/ts_%d%d.png", id, tronPicture(type)), "hero/small/ts_0.png"); }
    // Tiny pictures are the small files, so a change to the small path changes both.
    static std::string getTronImageTinyPath(int id, int type)      { return getTronImageSmallPath(id, type); }
    // Uses the same number as the small picture, so a tron looks alike in both sizes: id 5 of type
    // 14 gives tl_512.png.
    static std::string getTronImageLargePath(int id, int type)     { return image(format("hero/large/tl_%d%d.png", id, tronPicture(type)), "hero/large/tl_0.png"); }
    // The two digits for n keep ids apart: id 3 with n 12 gives es_312.png and id 31 with n 2
    // gives es_3102.png. Unpadded, both would be 312.
    static std::string getExterImageSmallPath(int id, int n)       { return image(format("hero/small/es_%d%02d.png", id, n),          "hero/small/es_0.png"); }
    static std::string getExterImageTinyPath(int id, int n)        { return getExterImageSmallPath(id, n); }
    // Needs the same padding as the small picture: id 3 with n 7 gives el_307.png.
    static std::string getExterImageLargePath(int id, int n)       { return image(format("hero/large/el_%d%02d.png", id, n),          "hero/large/el_0.png"); }
    // An unknown server looks like server 1.
    static std::string getServerImagePath(int n)                   { return image(format("img/space/server-%d.png", n),               "img/space/server-1.png"); }
    static std::string getServerPopulationImagePath(int n)         { return image(format("img/icon/i-mountbusy-%d.png", n),           "img/icon/i-mountbusy-0.png"); }
    // Title numbers are filled up to three digits: 7 gives ching_b_007.png.
    static std::string getTitleLargeImagePath(int id)              { return image(format("img/icon_rank/ching_b_%03d.png", id),       "img/icon_rank/ching_b_000.png"); }
    static std::string getTitleSmallImagePath(int id)              { return image(format("img/icon_rank/ching_a_%03d.png", id),       "img/icon_rank/ching_a_000.png"); }
    // The grade is text here, so it goes through named and not through a pattern.
    static std::string getHeroGradeIconPath(const std::string& grade) { return named("img/icon/i-g-hero-", grade, ".png",             "img/icon/blank.png"); }
    // The second number is accepted but ignored; the environment alone chooses the picture.
    static std::string getPlanetImagePath(int environment, int = 0) { return image(format("img/asset/p-%d-0.png", environment),       "img/asset/p-0-0.png"); }
    static std::string getPlanetBackImagePath(int n)               { return image(format("img/planet/planet_scape_%d.jpg", n),        "img/planet/planet_scape_1.png"); }
    // The first number is ignored. Type 3 at level 12 gives planet_struct_3_2.png, but type 7 at
    // level 12 gives planet_struct_7_12.png, because its stage is the level.
    static std::string getBuildingImagePath(int, int type, int level) { return image(format("img/planet/planet_struct_%d_%d.png", type, buildingStage(type, level)), "img/planet/planet_struct_1_1.png"); }
    // Shares buildingStage with getBuildingImagePath, so both views change their picture at the
    // same levels. Type 3 at level 30 gives planet_scape_1_s3_3.png.
    static std::string getPlanetScapeBuildingImagePath(int, int type, int level) { return image(format("img/planet/planet_scape_1_s%d_%d.png", type, buildingStage(type, level)), "img/planet/planet_scape_1_s1_1.png"); }
    // Reads the same eq- files as the equipment getters below, with the neutral picture of the
    // weapons.
    static std::string getResearchIconPath(int id)                 { return image(format("img/icon_equ/eq-%d.png", id),               "img/icon_equ/eq-w-0.png"); }
    static std::string getGResearchIconPath(int id)                { return image(format("img/icon_rch/i-rg-%d.png", id),             "img/icon_rch/no.png"); }
    // Mind the hyphen: item-5.png belongs to the market, while item_5.png is what
    // getMyItemImagePath asks for.
    static std::string getMarketItemImagePath(int id)              { return image(format("img/asset/item-%d.png", id),                "img/asset/inven-m-0.png"); }
    // Asks for the same file as getTronPartsImagePath; the two differ in their neutral picture.
    static std::string getMyItemImagePath(int id)                  { return image(format("img/asset/item_%d.png", id),                "img/asset/inven-m-0.png"); }
    static std::string getMyItemMiniImagePath(int id)              { return image(format("img/asset/inven-m-%d.png", id),             "img/asset/inven-m-0.png"); }
    // The id -1 stands for an empty picture and is caught here, before it could become
    // item_-1.png.
    static std::string getMyItemMediumImagePath(int id)            { return id == -1 ? image("img/blank.png", "img/asset/inven-m-0.png") : getMyItemImagePath(id); }
    static std::string getMarketCategoryImagePath(int n)           { return image(format("img/asset/item-c-%d.png", n),               "img/asset/item-c-0.png"); }
    // The race icons differ by their suffix and fall back to race 1, so an unknown race looks like
    // that one.
    static std::string getRaceIconPath(int race)                   { return image(format("img/asset/race-%d-s.png", race),            "img/asset/race-1-s.png"); }
    static std::string getRaceIconBigPath(int race)                { return image(format("img/asset/race-%d-big.png", race),          "img/asset/race-1-big.png"); }
    static std::string getRaceIconNanoPath(int race)               { return image(format("img/asset/race-%d-nano.png", race),         "img/asset/race-1-nano.png"); }
    static std::string getRaceIconLargePath(int race)              { return image(format("img/asset/race-%d-large.png", race),        "img/asset/race-1-large.png"); }
    // Armor, devices, engines and weapons share one series of files by id. The getter decides only
    // the neutral picture, so the same id gives the same icon in each of them.
    static std::string getEquipArmorIconPath(int id)               { return image(format("img/icon_equ/eq-%d.png", id),               "img/icon_equ/eq-a-0.png"); }
    static std::string getEquipDeiveIconPath(int id)               { return image(format("img/icon_equ/eq-%d.png", id),               "img/icon_equ/eq-d-0.png"); }
    static std::string getEquipEngineIconPath(int id)              { return image(format("img/icon_equ/eq-%d.png", id),               "img/icon_equ/eq-e-0.png"); }
    static std::string getEquipWeaponIconPath(int id)              { return image(format("img/icon_equ/eq-%d.png", id),               "img/icon_equ/eq-w-0.png"); }
    static std::string getFomationIconPath(int id)                 { return image(format("img/asset/f-%d.png", id),                   "img/asset/f-0.png"); }
    // Falls back to the picture of formation 6001, while the two icon getters fall back to number
    // 0.
    static std::string getFomationImagePath(int id)                { return image(format("img/asset/f-p-%d.png", id),                 "img/asset/f-p-6001.png"); }
    static std::string getFomationIconSmallPath(int id)            { return image(format("img/asset/f-i-%d.png", id),                 "img/asset/f-i-0.png"); }
    static std::string getAttackTypeIconPath(int type)             { return image(format("img/icon/i-attack-%d.png", type),           "img/asset/i-attack-1.png"); }
    static std::string getSkillTypeIconPath(int type)              { return image(format("img/icon/i-skill-%d.png", type),            "img/icon/i-skill-0.png"); }
    // Enemy skills use the same type numbers as getSkillTypeIconPath, so a new type needs one icon
    // for both.
    static std::string getConquerEnemySkillPath(int type)          { return getSkillTypeIconPath(type); }
    static std::string getAbilityTypeIconPath(int type)            { return image(format("img/icon/i-ab-%d.png", type),               "img/icon/i-ab-0.png"); }
    static std::string getLeaderTypeIconPath(int type)             { return image(format("img/icon/i-leader-%d.png", type),           "img/icon/i-leader-0.png"); }
    // The name puts the race before the ship, the reverse of the parameters: a ship of class 3 for
    // race 2 gives f-rl-r2-t3-d2.png.
    static std::string getFleetSmallImagePath(int shipId, int race) { return image(format("img/asset/f-rl-r%d-t%d-d2.png", race, shipPicture(shipId)), "img/asset/f-rl-r1-t1-d2.png"); }
    // A hyper ship takes the number of its class: with class 4 and race 1 the path is
    // f-rn-r1-t4-d2.png.
    static std::string getFleetBigImagePath(int shipId, int race)  { return image(format("img/asset/f-rn-r%d-t%d-d2.png", race, shipPicture(shipId)), "img/asset/f-rn-r1-t1-d2.png"); }
    static std::string getFleetBluePrintImagePath(int shipId, int race) { return image(format("img/asset/f-pn-r%d-t%d-d2.png", race, shipPicture(shipId)), "img/asset/f-pn-r1-t1-d2.png"); }
    // Here the caller chooses the direction, which is fixed to d2 in the other fleet pictures. A
    // direction without a file falls back to race 1, class 1, direction 1, not to another
    // direction of the same ship.
    static std::string getFleetBattleImagePath(int shipId, int race, int direction) { return image(format("img/asset/f-rm-r%d-t%d-d%d.png", race, shipPicture(shipId), direction), "img/asset/f-rm-r1-t1-d1.png"); }
    // The type goes into the name as it is, without shipPicture, so a ship id doesn't fit here.
    static std::string getFleetNpcBattleImagePath(int type)        { return image(format("img/asset/f-rm-npc1-t%d-d2.png", type),     "img/asset/f-rm-npc1-t1-d12.png"); }
    static std::string getMissionIconPath(int n)                   { return image(format("img/icon/i-mt-%d.png", n),                  "img/icon/i-mt-1.png"); }
    static std::string getNPCBossSmallImgePath(int id)             { return image(format("boss/small/bs_%d.png", id),                 "boss/small/bs_301.png"); }
    // Falls back to boss 301 as the small picture does, so an id with neither file shows the same
    // boss in both sizes.
    static std::string getNPCBossLargeImgePath(int id)             { return image(format("boss/large/bl_%d.png", id),                 "boss/large/bl_301.png"); }
    // The code is text and keeps its case in the file name; an unknown one shows the icon of code
    // M.
    static std::string getNPCFeatureIconPath(const std::string& code) { return named("img/icon/i-boss-fea-", code, ".png",            "img/icon/i-boss-fea-M.png"); }
    static std::string getConquerEnemyImagePath(int id)            { return image(format("img/people/cq-%03d.png", id),               "img/asset/cq-011.png"); }
    static std::string getConquerEnemyShipPath(const std::string& code) { return named("img/icon/ship-", code, ".png",                "img/icon/ship-N.png"); }
    static std::string getConquerEnemyWeaponPath(const std::string& code) { return named("img/icon/weapon-", code, ".png",            "img/icon/weapon-B.png"); }
    static std::string getLeagueIconPath(int grade)                { return image(format("img/icon/i-league-grade-%d.png", grade),    "img/icon/i-league-grade-1.png"); }
    // Takes the same grade as getLeagueIconPath, from the series with "-m-" in its name.
    static std::string getLeagueIconVectorPath(int grade)          { return image(format("img/icon/i-league-grade-m-%d.png", grade),  "img/icon/i-league-grade-m-1.png"); }
    // Both numbers have to fit a file: 2 and 1 give i-league-trophy-2-1.png.
    static std::string getLeagueTrophyPath(int a, int b)           { return image(format("img/icon/i-league-trophy-%d-%d.png", a, b), "img/icon/i-league-trophy-0.png"); }
    static std::string getLeagueWinnerTrophyPath(int n)            { return image(format("img/icon/i-league-winner-%d.png", n),       "img/icon/i-league-winner-1.png"); }
    static std::string getLeagueEndStatusIconPath(int n)           { return image(format("img/icon/i-league-endstatus-%d.png", n),    "img/icon/i-league-endstatus-1.png"); }
    // An effect without its own picture shows that of 2101.
    static std::string getWeponEffectImagePath(int id)             { return image(format("img/eff_battle/newEffect/effect-%d.png", id), "img/eff_battle/newEffect/effect-2101.png"); }
    static std::string getAideImagePath(int race)                  { return image(format("img/asset/npc-oper-nano-r%d.png", race),    "img/asset/npc-oper-nano-r1.png"); }
    // A missing n falls back to number 0 of race 1, even when the asked race has other pictures.
    static std::string getOperatorSmallPath(int race, int n)       { return image(format("img/asset/npc-oper-small-r%d-%d.png", race, n), "img/asset/npc-oper-small-r1-0.png"); }
    static std::string getOperatorBigPath(int race, int n)         { return image(format("img/asset/npc-oper-big-r%d-%d.png", race, n), "img/asset/npc-oper-big-r1-0.png"); }
    // Nano pictures exist by race alone here, so the second number is ignored and the aide's
    // picture serves.
    static std::string getOperatorNanoPath(int race, int = 0)      { return getAideImagePath(race); }
    // The ending is empty because the file name has to bring its own: "a.png" is found as
    // img/deco/a.png, "a" isn't.
    static std::string getDecoTexturePath(const std::string& file) { return named("img/deco/", file, "",                              "img/deco/not_img.png"); }
    static std::string getIconTexturePath(const std::string& file) { return named("img/icon/", file, "",                              "img/icon/not_img.png"); }
    // clang-format on

    static std::string getTronEffectIconPath(int type);
    // Options are numbered apart from effects: the icon of option 1 is that of effects 12, 24 and
    // 25. The two kinds of number can't be exchanged.
    static std::string getTronOptionIconPath(int type);
    static std::string getHyperUpCodeImagePath(int code);
    /// An arrow up or down for a balance around 100.
    static std::string getWarBalanceIconImagePath(int value);
    /// The speaker of a message: of the race, else of none, else the first one.
    static std::string getNPCMessageImagePath(int race, const std::string& key);
    static std::string getEffectIconPath(const std::string& name);

private:
    /// Some kinds of trons look alike.
    static int tronPicture(int type) { return type == 24 ? 21 : type == 14 ? 12 : type; }
    static int buildingStage(int type, int level);
    /// Hyper ships look like their class.
    static int shipPicture(int shipId);
};
