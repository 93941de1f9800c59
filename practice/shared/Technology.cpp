/*
 * Tells what the empire has developed and how far hyper upgrades change a figure of a table. The
 * upgrades are counted in the empire under the technology's id and the ability's code;
 * developedFigure finds the ability for a field and leaves the sum to abilityValue.
 */
#include "practice/shared/Technology.h"

namespace
{
constexpr int kHitPoints = 101, kAttack = 102, kShipCost = 103, kDamage = 201, kPause = 204;
}

bool isDeveloped(Empire& empire, int64_t id)
{
    return holds(empire.tree()["technologies"], id) || empire.tree()["hyper"]["upgrades"].isMember(std::to_string(id));
}

double abilityValue(Empire& empire, const pugi::xml_node& ability)
{
    const pugi::xml_node tech = ability.parent().parent();
    const std::string code = text(ability, "abil_upcode");
    const int upgrades = empire.tree()["hyper"]["upgrades"][text(tech, "ID")][code].asInt();
    double gain = 0;
    for (const pugi::xml_node& part : tech.child("upgrade_part_datas").children())
        if (text(part, "up_code") == code)
            gain = upgrades * part.child("up_value").text().as_double();

    const double base = ability.child("abil_value").text().as_double();
    switch (number(ability, "abil_upcode")) {
    case kHitPoints:
    case kAttack:
    case kDamage:
        // The gain is a percentage here: a base of 200 with 3 upgrades of 5 each becomes 230. A
        // ship's cost would fall to 170 instead, and a pause loses the plain 15.
        return base + base * gain / 100;
    case kShipCost:
        return base - base * gain / 100;
    case kPause:
        return base - gain;
    default:
        return base + gain;
    }
}

double developedFigure(Empire& empire, const pugi::xml_node& record, const std::string& field)
{
    const pugi::xml_node tech =
        empire.tables().record("vqdata_hyper_tech", number(record, "ID") + number(record, "id"));
    for (const pugi::xml_node& ability : tech.child("abil_datas").children())
        if (text(ability, "field") == field)
            return abilityValue(empire, ability);
    // Without an ability for this field, the table's own figure stands.
    return record.child(field.c_str()).text().as_double();
}
