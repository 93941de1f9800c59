/*
 * Chooses picture paths where a pattern alone isn't enough: by fixed icon lists, by the stage of a
 * building, by the class of a ship or by the range of a value. Two helpers carry the fallback:
 * image tests that the file exists, and named first tests the text that goes into the path, then
 * calls image.
 */
#include "data/ImagePaths.h"

#include "data/DataFiles.h"
#include "data/DataShip.h"
#include "data/DataShipType.h"

#include <algorithm>
#include <map>

std::string ImagePaths::image(const std::string& path, const char* neutral)
{
    // The neutral path itself isn't tested, so it has to name a file that ships with the game.
    return isVeskFileExist(path) ? path : neutral;
}

std::string ImagePaths::named(const std::string& folder, const std::string& name, const std::string& ending,
                              const char* neutral)
{
    // The test comes before the name is joined to the folder, so a refused name doesn't reach the
    // file lookup.
    return staysInFolder(name) ? image(folder + name + ending, neutral) : neutral;
}

int ImagePaths::buildingStage(int type, int level)
{
    constexpr int kOneStageEachLevel = 7;
    // This type has a picture for each level; level 0 or less shares that of level 1.
    if (type == kOneStageEachLevel)
        return std::max(level, 1);
    // Levels up to 9 give stage 1, 10 to 29 stage 2, and 30 upwards stage 3.
    return level < 10 ? 1 : level < 30 ? 2 : 3;
}

int ImagePaths::shipPicture(int shipId)
{
    // A hyper ship's picture number is the id of the class that lists it under "hid". A ship or
    // class that isn't found gives 0, because "unknown" reads as 0.
    return DataShip::isHyper(shipId) ? DataShipType::getDataByHyperID(shipId, "id").number()
                                     : DataShip::getTypeByShipId(shipId);
}

static std::string listed(const std::map<int, const char*>& icons, int type, const char* neutral)
{
    // A type in the list still has its file tested, so both a missing type and a missing file give
    // the neutral icon.
    const auto icon = icons.find(type);
    return icon == icons.end() ? neutral : ImagePaths::image(icon->second, neutral);
}

std::string ImagePaths::getTronEffectIconPath(int type)
{
    static const std::map<int, const char*> kIcons{
        {11, "img/icon/i-tron-job.png"}, {12, "img/icon/i-tron-eng.png"}, {13, "img/icon/i-tron-ex.png"},
        {14, "img/icon/i-tron-pla.png"}, {21, "img/icon/i-tron-all.png"}, {22, "img/icon/i-tron-att.png"},
        {23, "img/icon/i-tron-def.png"}, {24, "img/icon/i-tron-eng.png"}, {25, "img/icon/i-tron-eng.png"},
    };
    return listed(kIcons, type, "img/icon/i-tron.png");
}

std::string ImagePaths::getTronOptionIconPath(int type)
{
    static const std::map<int, const char*> kIcons{
        {1, "img/icon/i-tron-eng.png"},   {2, "img/icon/i-tron-att.png"}, {3, "img/icon/i-tron-def.png"},
        {4, "img/icon/i-tron-pla.png"},   {5, "img/icon/i-tron-job.png"}, {6, "img/icon/i-tron-all.png"},
        {7, "img/icon/i-tron-skill.png"},
    };
    return listed(kIcons, type, "img/icon/i-tron.png");
}

std::string ImagePaths::getHyperUpCodeImagePath(int code)
{
    static constexpr int kCodes[] = {101, 102, 103, 111, 112, 113, 114, 121, 122, 123, 124};
    // Codes outside the list become 0 before the path is built: 104 asks for i-up-att-0.png even
    // if a file for 104 exists.
    return image(format("img/icon/i-up-att-%d.png", std::ranges::count(kCodes, code) ? code : 0),
                 "img/icon/i-up-att-0.png");
}

std::string ImagePaths::getWarBalanceIconImagePath(int value)
{
    // The conditions are tried in order: 89 gives d2, 90 to 99 d1, 100 exactly 0, 101 to 110 a1,
    // and 111 a2.
    const char* step = value < 90 ? "d2" : value < 100 ? "d1" : value == 100 ? "0" : value <= 110 ? "a1" : "a2";
    return image(format("img/icon/i-war-balance-%s.png", step), "img/icon/i-war-balance-0.png");
}

std::string ImagePaths::getNPCMessageImagePath(int race, const std::string& key)
{
    // The r0 picture is settled first, because it serves as the fallback for the race's own. It is
    // kept in a local so that its c_str stays valid during the second call.
    const std::string speaker = named("img/asset/npc-r0-", key, ".png", "img/asset/npc-r1-101.png");
    return named(format("img/asset/npc-r%d-", race), key, ".png", speaker.c_str());
}

std::string ImagePaths::getEffectIconPath(const std::string& name)
{
    static const std::map<std::string, const char*> kIcons{
        {"goldplus", "img/icon/i-gold-point.png"},
        {"mineralplus", "img/icon/i-mineral-point.png"},
        {"energyplus", "img/icon/i-energy-point.png"},
        {"researchpoint", "img/icon/i-research-point.png"},
        {"productionpoint", "img/icon/i-production-point.png"},
        {"allpoint", "img/icon/i-all-point.png"},
        {"elements", "img/icon/i-elements.png"},
        {"productioncost", "img/icon/i-production-cost.png"},
        {"beam", "img/icon/i-beam.png"},
        {"missile", "img/icon/i-missile.png"},
        {"fighter", "img/icon/i-fighter.png"},
        {"cannon", "img/icon/i-cannon.png"},
        {"cruiser", "img/icon/i-cruiser.png"},
        {"destroyer", "img/icon/i-destroyer.png"},
        {"battleship", "img/icon/i-battleship.png"},
        {"mothership", "img/icon/i-mothership.png"},
    };
    // Names have to match the list exactly, case included.
    const auto icon = kIcons.find(name);
    return icon == kIcons.end() ? "img/icon/i-r-gold-a.png" : icon->second;
}
