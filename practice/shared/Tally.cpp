/*
 * Adds deeds to two tallies kept in the empire, one for good and one for the current day, and
 * reads them back by name. A registered measure goes before a tally of the same name and gives the
 * same figure for today as for good.
 */
#include "practice/shared/Tally.h"

#include "practice/shared/Schedule.h"

static std::map<std::string, Measures::Measure>& knownMeasures()
{
    // Made at first use, because Measures objects in other files may register before this file's
    // own statics are set up.
    static std::map<std::string, Measures::Measure> measures;
    return measures;
}

Measures::Measures(std::initializer_list<std::pair<const char*, Measure>> measures)
{
    for (const auto& [name, measure] : measures)
        enterOnce(knownMeasures(), name, measure);
}

static Json::Value& todaysTallies(Empire& empire)
{
    const int64_t day = empire.now() / kDay;
    // The first look on a new day empties the old tallies, so even countedToday may write to the
    // empire.
    if (empire["tally_day"].asInt64() != day) {
        empire["tally_day"] = whole(day);
        empire["today"] = Json::objectValue;
    }
    return empire["today"];
}

void tally(Empire& empire, const std::string& what, int64_t amount)
{
    for (Json::Value* tallies : {&empire["tally"], &todaysTallies(empire)})
        (*tallies)[what] = whole((*tallies)[what].asInt64() + amount);
}

static int64_t measuredOr(Empire& empire, const std::string& what, const Json::Value& tallies)
{
    const auto measure = knownMeasures().find(what);
    return measure != knownMeasures().end() ? measure->second(empire) : tallies[what].asInt64();
}

int64_t counted(Empire& empire, const std::string& what)
{
    return measuredOr(empire, what, empire["tally"]);
}

int64_t countedToday(Empire& empire, const std::string& what)
{
    return measuredOr(empire, what, todaysTallies(empire));
}
