/*
 * Looks up the percentages that improve other figures, from the empire's saved state, the data
 * tables and single heroes. Whatever is absent or inactive counts as 0, so callers can pass
 * results straight to `changedBy`, where 0 percent changes nothing.
 */
#include "practice/shared/Effects.h"

#include "practice/shared/HeroGrowth.h"

double researched(Empire& empire, int line)
{
    const int level = empire.tree()["research_lines"][std::to_string(line)]["level"].asInt();
    // A line's levels have consecutive ids, so its id plus the level reached finds the row.
    return empire.tables().record("vqdata_research", line + level).child("amount").text().as_double();
}

double systemEffect(Empire& empire, int system)
{
    constexpr int kActive = 1;
    const Json::Value* built = find(empire["systems"], "id", system);
    if (!built || (*built)["status"].asInt() != kActive)
        return 0;
    const pugi::xml_node levels = empire.tables().record("vqdata_system", system).child("system_leveldatas");
    return static_cast<double>(number(rowWith(levels, "lv", (*built)["level"].asInt()), "amount"));
}

double abilityOf(const Json::Value* hero, Ability ability)
{
    return hero && asNumber((*hero)["job"]) == ability ? static_cast<double>(asNumber((*hero)["effect"])) : 0;
}

double tronEffect(const Json::Value* hero, SpecialTron type)
{
    double sum = 0;
    // Without a hero this loops over a null value, which has no elements, and the sum stays 0.
    for (const Json::Value& tron : hero ? (*hero)["tron"] : Json::Value())
        sum += tron["type"].asInt() == type ? tron["skill"].asDouble() : 0;
    return sum;
}
