/*
 * Develops technologies, upgrades them and takes the upgrades back, and lists them with the
 * figures that result. A developed technology has an object under its id, empty at first, in which
 * each upgrade counts its purchases. The sum of these counts is its level, which decides the next
 * price and whether another upgrade is allowed. Every change goes through named(), which demands
 * that the facility stands, and is paid before anything is stored.
 */
#include "fleet/Fleet.h"
#include "practice/shared/Technology.h"
#include "practice/world/World.h"

// Developed technologies stand in "hyper"."upgrades" under its id, with the number of upgrades by their code.
namespace
{
constexpr int kResetCrystalsEach = 20, kReturnedPercent = 80;

// Asking for a technology that is not there creates a null member, so callers make sure that it is
// developed before they read.
Json::Value& upgradesOf(Empire& empire, const pugi::xml_node& tech)
{
    return empire["hyper"]["upgrades"][text(tech, "ID")];
}

// Different upgrades count alike: two of one and one of another make level 3.
int levelOf(Empire& empire, const pugi::xml_node& tech)
{
    int level = 0;
    for (const Json::Value& count : upgradesOf(empire, tech))
        level += count.asInt();
    return level;
}

// The row for level 0 holds the price of developing, those from 1 on the prices of the upgrades.
int64_t costOf(const pugi::xml_node& tech, int level)
{
    return number(rowWith(tech.child("upgrade_cost_datas"), "lv", level), "num");
}

std::string payLevel(Empire& empire, const pugi::xml_node& tech, int level)
{
    const int knowledge = static_cast<int>(number(tech, "itemrequired"));
    // Whatever pay() reports is replaced by one code of this screen; an empty text means paid.
    return empire.pay({.item = knowledge, .itemNumber = costOf(tech, level)}).empty() ? "" : "9133";
}

Json::Value hullInfo(Empire& empire, const pugi::xml_node& tech)
{
    const pugi::xml_node hull = empire.tables().record("vqdata_ship", number(tech, "value"));
    const auto developed = [&](const std::string& field) { return developedFigure(empire, hull, field); };
    Json::Value info;
    info["health"] = static_cast<int>(developed("HP"));
    info["attack"] = developed("attack");
    info["cost_g"] = developed("Gold");
    info["cost_m"] = developed("Mine");
    // Both arrays follow the order of kWeaponKinds, so a place in them stands for a kind of
    // weapon.
    for (const std::string kind : kWeaponKinds) {
        info["resist"].append(static_cast<int>(developed("rss_" + kind)));
        info["dodge"].append(static_cast<int>(developed("eva_" + kind)));
    }
    return info;
}

Json::Value partInfo(Empire& empire, const pugi::xml_node& tech)
{
    Json::Value info;
    for (const pugi::xml_node& ability : tech.child("abil_datas").children()) {
        const std::string key = text(ability, "key");
        const int value = static_cast<int>(abilityValue(empire, ability));
        // These two may occur several times and are gathered in the order of the table. Of any
        // other key the last value counts.
        if (key == "resist" || key == "dodge")
            info[key].append(value);
        else
            info[key] = value;
    }
    return info;
}

Json::Value techInfo(Empire& empire, const pugi::xml_node& tech)
{
    Json::Value entry;
    entry["id"] = whole(number(tech, "ID"));
    entry["upgrade_list"] = Json::arrayValue;
    // One that is not developed is sent with its id and an empty list only, and upgradesOf() is
    // not called for it.
    if (!isDeveloped(empire, number(tech, "ID")))
        return entry;
    const Json::Value& upgrades = upgradesOf(empire, tech);
    for (const std::string& code : upgrades.getMemberNames()) {
        Json::Value upgrade;
        upgrade["code"] = std::stoi(code);
        upgrade["num"] = upgrades[code];
        entry["upgrade_list"].append(upgrade);
    }
    // Type 31 gets the figures of a hull, 32 those of a weapon, and any other type those of a
    // device.
    if (number(tech, "type") == 31)
        entry["hull_info"] = hullInfo(empire, tech);
    else
        entry[number(tech, "type") == 32 ? "weapon_info" : "device_info"] = partInfo(empire, tech);
    return entry;
}

PracticeReply hyperTechnologies(Empire& empire, const PracticeRequest&)
{
    Json::Value data;
    int item = kFirstKnowledge;
    for (const char* key : {"step", "step2", "step3"})
        data[key] = whole(empire.itemNumber(item++));
    for (const pugi::xml_node& tech : empire.tables().file("vqdata_hyper_tech").children())
        data["hyper_tech_list"].append(techInfo(empire, tech));
    return data;
}

/// The technology that a request names, if the facility stands and it is developed, or not, as the request needs it.
pugi::xml_node named(Empire& empire, const PracticeRequest& request, bool developed)
{
    constexpr int kFacilityStands = 1000;
    const int64_t id = request.number("item_id");
    // The comparison works both ways: develop() needs a technology that is not developed yet, the
    // other callers one that is. An empty node is the sign that it does not fit.
    const bool fits = empire["hyper"]["step"].asInt() >= kFacilityStands && isDeveloped(empire, id) == developed;
    return fits ? empire.tables().record("vqdata_hyper_tech", id) : pugi::xml_node();
}

PracticeReply develop(Empire& empire, const PracticeRequest& request)
{
    const pugi::xml_node tech = named(empire, request, false);
    if (!tech)
        return PracticeReply::refuse(refusal::kNotPossible);
    if (const std::string missing = payLevel(empire, tech, 0); !missing.empty())
        return PracticeReply::refuse(missing);
    // An empty object, so the technology stands there with level 0.
    upgradesOf(empire, tech) = Json::objectValue;
    return {};
}

PracticeReply upgrade(Empire& empire, const PracticeRequest& request)
{
    // An empty node needs no test of its own: it has no children, the loop does not run and the
    // refusal follows.
    const pugi::xml_node tech = named(empire, request, true);
    for (const pugi::xml_node& part : tech.child("upgrade_part_datas").children()) {
        // The level after the upgrade decides both limit and price. At level 4 with a "total_max"
        // of 5 the fifth is sold at the price of row 5, and a sixth is refused.
        const int level = levelOf(empire, tech) + 1;
        if (number(part, "up_code") != request.number("u_id") || level > number(tech, "total_max"))
            continue;
        if (const std::string missing = payLevel(empire, tech, level); !missing.empty())
            return PracticeReply::refuse(missing);
        Json::Value& count = upgradesOf(empire, tech)[text(part, "up_code")];
        count = count.asInt() + 1;
        return {};
    }
    return PracticeReply::refuse(refusal::kNotPossible);
}

PracticeReply resetOffer(Empire& empire, const PracticeRequest& request)
{
    const pugi::xml_node tech = named(empire, request, true);
    const int levels = tech ? levelOf(empire, tech) : 0;
    if (levels == 0)
        return PracticeReply::refuse(refusal::kNotPossible);
    int64_t spent = 0;
    // The price of developing, level 0, is left out, because a reset keeps the technology
    // developed. With costs of 10, 20 and 30 for three levels, 60 were spent, 48 come back and the
    // reset costs 60 crystals.
    for (int level = 1; level <= levels; ++level)
        spent += costOf(tech, level);
    Json::Value data;
    data["step"] = kResetCrystalsEach * levels;
    data["step3"] = whole(spent * kReturnedPercent / 100);
    return data;
}

PracticeReply reset(Empire& empire, const PracticeRequest& request)
{
    // Price and return are taken from the offer, so what is charged is what was quoted. They must
    // be worked out before the upgrades are cleared, as both depend on the level.
    const PracticeReply offer = resetOffer(empire, request);
    if (offer.data.empty())
        return offer;
    if (const std::string missing = empire.pay({.crystal = offer.data["step"].asInt()}); !missing.empty())
        return PracticeReply::refuse(missing);
    const pugi::xml_node tech = named(empire, request, true);
    empire.addItem(static_cast<int>(number(tech, "itemrequired")), offer.data["step3"].asInt());
    // Emptied but not removed, so it remains developed and can be upgraded again from level 1.
    upgradesOf(empire, tech) = Json::objectValue;
    return offer;
}

const Answers kHyperTechnologyAnswers{
    {"A04307", hyperTechnologies}, {"A04308", develop}, {"A04309", upgrade}, {"A04310", resetOffer}, {"A04311", reset},
};
} // namespace
