/*
 * Replaces the veteran's empire with a different one before anybody signs in. Either a fresh
 * founding is copied over its tree and raised if need be, or its own tree gets large figures and
 * long names once the rivals have been changed. Both paths edit the empire under the veteran's id,
 * so signing in stays the same, and both raise levels through raiseTo.
 */
#include "start/EmpirePresets.h"

#include "engine/services/Http.h"
#include "practice/shared/Grants.h"
#include "practice/shared/Rivals.h"
#include "practice/world/World.h"

namespace
{
constexpr int kOtherServer = 2;
constexpr int kOpenLevel = 30, kLateLevel = 99, kLateFame = 288'888;
constexpr int kPowerFactor = 150, kItemFactor = 111, kShipFactor = 100, kStatFactor = 9;
constexpr size_t kLongestName = 10;

// Json::Path paths from the root of the empire's tree; enrich writes the figures over whatever
// stands there.
constexpr std::pair<const char*, int64_t> kLateFigures[] = {
    {".info.user.credit", 888'888},
    {".info.user.dark", 688'888},
    {".info.user.medal_num", 88'888},
    {".info.user.planet_point", 788'888},
    {".info.user.research_power", 288'888},
    {".info.user.produce_power", 88'888},
    {".info.resource.ap.cur", 1'288},
    {".info.resource.ap.max", 348},
    {".info.resource.gold.cur", 888'888'888},
    {".info.resource.gold.delta", 2'888'888},
    {".info.resource.mineral.cur", 688'888'888},
    {".info.resource.mineral.delta", 1'888'888},
    {".info.resource.energy.max", 2'488'888},
    {".info.resource.element.rare1", 28'888'888},
    {".info.resource.element.rare2", 18'888'888},
    {".info.resource.element.rare3", 8'888'888},
    {".info.resource.element.delta1", 28'888},
    {".info.resource.element.delta2", 18'888},
    {".info.resource.element.delta3", 8'888},
    {".record.a_win", 88'888},
    {".record.a_lose", 18'888},
    {".record.d_win", 28'888},
    {".record.d_lose", 10'888},
};

/// With the titles that a first look at its record would announce.
void raiseTo(Empire& empire, int level, std::initializer_list<int> titles)
{
    // Each pass gives just the fame missing to the next level: with fame 40 and next_fame 100 it
    // gives 60.
    while (empire.level() < level)
        empire.gainFame(empire.info()["level"]["next_fame"].asInt64() - empire.info()["level"]["fame"].asInt64());
    for (const int title : titles)
        grantTitle(empire, title);
    for (const char* news : {"level_up", "title_up"})
        empire.info().removeMember(news);
}

/// Figures come as numbers or as digits, and stay what they were.
void multiply(Json::Value& figure, int factor)
{
    // asString takes both forms, so "12" and 12 times 9 become "108" and 108.
    const int64_t product = std::atoll(figure.asString().c_str()) * factor;
    figure = figure.isString() ? Json::Value(std::to_string(product)) : whole(product);
}

void foundAnew(World& world, int level)
{
    // A copy of the whole tree, founded on another server under an account of its own, so that it
    // can't collide with the veteran's.
    const Json::Value founded = world.empire(world.found(kOtherServer, "Tern", 1, "preset"))->tree();
    world.change(World::kVeteran, [&](Empire& empire) {
        empire.revertTo(founded);
        // The copied tree carries the new founding's id, but from now on it stands under the
        // veteran's.
        empire.info()["user"]["e_id"] = whole(World::kVeteran);
        empire.info()["user"]["tutorial"] = 1;
        for (Json::Value& figure : empire.info()["tutorial_mission"])
            figure = 0;
        if (level > 1)
            raiseTo(empire, level, {2, 3});
    });
}

/// As wide as a founder may type it: ten capitals, or eight letters of which some are ideographs.
std::string widened(const Rival& rival)
{
    // Six ideographs and a level of two digits make the eight letters.
    if (rival.id % 4 == 0)
        return "銀河帝国連合" + std::to_string(rival.level);
    std::string name;
    for (const unsigned char letter : rival.name)
        if (std::isalpha(letter))
            name += static_cast<char>(std::toupper(letter));
    // Cuts at ten letters or fills up with W: "Tern" becomes "TERNWWWWWW".
    name.resize(kLongestName, 'W');
    return name;
}

void enrichRival(Rival& rival)
{
    // Has to come first, since the name and the fame below are worked out from the new level. With
    // 60 rivals, each level rises by 39.
    rival.level += kLateLevel - static_cast<int>(rivals().size());
    rival.name = widened(rival);
    // Divided last, so that only the end result is rounded down: level 99 gives 12937320.
    rival.fame = int64_t{40} * rival.level * rival.level * rival.level / 3;
    for (int64_t* power : {&rival.fleetPower, &rival.planetPoints, &rival.researchPower, &rival.producePower})
        *power *= kPowerFactor;
}

void enrich(Empire& empire)
{
    Json::Value tree = empire.tree();
    for (const auto& [path, figure] : kLateFigures)
        Json::Path(path).make(tree) = whole(figure);
    // Replaces the whole tree, so edits made directly on the empire have to follow it.
    empire.revertTo(std::move(tree));
    raiseTo(empire, kLateLevel, {4, 11, 12});
    empire.gainFame(kLateFame);
    empire.info()["user"]["e_name"] = "MAMMOTHWOW";
    for (Json::Value& raid : empire["raids"]["list"]) // so far only the own one
        raid["name"] = "MAMMOTHWOW";
    for (Json::Value& item : empire["C14000"]["inventory"])
        multiply(item["number"], kItemFactor);
    for (Json::Value& fleet : empire["fleets"]["slots"]) {
        // An empty slot has to stay null: giving it a name would turn it into an object.
        if (fleet.isNull())
            continue;
        fleet["name"] = "Missile Eternal Crown";
        multiply(fleet["number"], kShipFactor);
    }
    for (Json::Value& hero : empire["C16000"]["hero_list"]) {
        hero["name"] = escapeQuery("Viktor Halloway");
        // Borrows the level entry of a newly recruited hero instead of putting its fields together
        // here.
        hero["level"] = empire.recruit(1, kLateLevel - 1)["level"];
        multiply(hero["leadership"], kShipFactor);
        for (const char* stat : {"att", "def", "gov"})
            multiply(hero[stat], kStatFactor);
    }
}
} // namespace

bool takePreset(World& world, const std::string& name)
{
    if (name == "cadet" || name == "newcomer") {
        foundAnew(world, name == "cadet" ? 1 : kOpenLevel);
    } else if (name == "magnate") {
        changeRivals(enrichRival);
        world.change(World::kVeteran, enrich);
    } else {
        // The veteran is the empire as it stands, so there is nothing to change.
        return name == "veteran";
    }
    return true;
}
