/*
 * Raises heroes by experience and keeps their level, the bounds of that level and their stats in
 * step. `earnExperience` first enlarges the points by the bonuses in force, then hands them to
 * `gainExperience`, which finds the new level in the table and has any rise announced.
 */
#include "practice/shared/HeroGrowth.h"

#include "practice/shared/Effects.h"
#include "practice/world/World.h"

#include <algorithm>

int64_t asNumber(const Json::Value& value)
{
    return value.isString() ? std::atoll(value.asCString()) : value.asInt64();
}

void raiseFigure(Json::Value& value, int64_t amount)
{
    value = std::to_string(std::max<int64_t>(asNumber(value) + amount, 0));
}

// Needs the new level to be in the record already, because it is copied into the news.
static void announceLevels(Empire& empire, Json::Value& hero, int64_t levels)
{
    Json::Value news;
    for (const char* field : {"image", "skill_id", "grade"})
        news[field] = hero[field];
    news["cur"] = hero["level"]["cur"];
    // Every three grades add one point per level: three levels at grade 4 give 3 * 2 = 6, and 60
    // for leadership.
    const int64_t growth = 1 + asNumber(hero["grade"]) / 3;
    for (const std::string stat : {"leadership", "att", "def", "gov"}) {
        const int64_t gain = levels * growth * (stat == "leadership" ? 10 : 1);
        raiseFigure(hero[stat], gain);
        news[stat] = std::to_string(gain);
        news["r_" + stat] = hero[stat];
    }
    empire.info()["hero_level"].append(news);
}

Json::Value gainExperience(Empire& empire, Json::Value& hero, int64_t points)
{
    Json::Value& rank = hero["level"];
    const int64_t before = asNumber(rank["exp"]), levelBefore = asNumber(rank["cur"]);
    // Filled before the record changes, since the bar shows the bounds of the old level.
    Json::Value bar;
    bar["exp1"] = whole(before);
    bar["exp2"] = whole(asNumber(rank["next_exp"]));
    bar["exp4"] = whole(asNumber(rank["prev_exp"]));

    // A hero already above the empire's level keeps that level as the limit.
    const int64_t highest = std::max<int64_t>(empire.level(), levelBefore);
    pugi::xml_node row = empire.tables().file("vqdata_herolevel").first_child();
    while (row.next_sibling() && number(row, "level") < highest && number(row.next_sibling(), "exp") <= before + points)
        row = row.next_sibling();
    const int64_t end = number(row, "exp") + number(row, "up_exp");
    // Experience stops one short of the next level: with bounds 100 and 150 at the limit, 120 plus
    // 80 gives 149. It never drops below what the hero had.
    const int64_t after = std::max(before, std::min(before + points, end - 1));
    rank["cur"] = text(row, "level");
    rank["exp"] = std::to_string(after);
    rank["prev_exp"] = text(row, "exp");
    rank["next_exp"] = std::to_string(end);
    if (number(row, "level") > levelBefore)
        announceLevels(empire, hero, number(row, "level") - levelBefore);
    bar["exp3"] = whole(after - before);
    return bar;
}

Json::Value earnExperience(Empire& empire, Json::Value& hero, int64_t points)
{
    constexpr int kScholarsMoon = 7;
    double instructors = 0;
    for (const Json::Value& other : empire["C16000"]["hero_list"]) // those nearby have the same kind of post
        instructors += &other != &hero && other["status"] == hero["status"] ? abilityOf(&other, kInstructor) : 0;
    return gainExperience(empire, hero,
                          changedBy(points, systemEffect(empire, kScholarsMoon), tronEffect(&hero, kMemoryTron),
                                    instructors, empire.isBoosted("research") ? 100 : 0));
}
