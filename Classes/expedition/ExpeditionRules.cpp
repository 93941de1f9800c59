/*
 * Works out what the expedition pages show about an area from its row in the data file and the
 * stored state: its state, pictures, duration and experience. The functions keep nothing between
 * calls, so a new answer needs only a new call with fresh data. Both the tab of areas and the
 * preparation page draw from them, which keeps their figures alike.
 */
#include "expedition/ExpeditionRules.h"

#include "core/Format.h"
#include "data/DataFiles.h"
#include "data/Terms.h"

bool expedition::isSpecial(const pugi::xml_node& area)
{
    const int type = numberOf(area, "type");
    return type == 2 || type == 3;
}

int expedition::chartedOf(const pugi::xml_node& area, const JsonView& expedition)
{
    return expedition.at(format("info%d", numberOf(area, "type"))).integer();
}

// The area where the heroes are is settled first. Ordinary areas count as fully charted, so they
// are never invisible; a special one at 400 is Impossible, and at 1000 Possible unless an
// expedition is under way.
expedition::AreaState expedition::stateOf(const pugi::xml_node& area, const JsonView& expedition)
{
    const int status = expedition("status").integer();
    // Where the heroes are stays in reach, also when the start has used the chart up.
    if (isUnderWay(status) && numberOf(area, "id") == expedition("id").integer())
        return status == kRunning ? AreaState::Progress : AreaState::End;
    const int charted = isSpecial(area) ? chartedOf(area, expedition) : kCharted;
    if (charted < 1)
        return AreaState::Invisible;
    return isUnderWay(status) || charted < kCharted ? AreaState::Impossible : AreaState::Possible;
}

float expedition::searchRingScale(int charted)
{
    // The scale falls from 9.5 at 0 through 5.5 at 500 to 1.5 at 1000; values outside that range
    // are clamped.
    return 1.5f + 0.8f * (10 - static_cast<float>(std::clamp(charted, 0, kCharted)) / 100);
}

std::string expedition::nameOf(const pugi::xml_node& area)
{
    return term(format("expedition_area_%d", numberOf(area, "id")));
}

std::string expedition::pictureOf(const pugi::xml_node& area, const char* field)
{
    const std::string name = textOf(area, field), path = "img/space/" + name;
    // An empty result tells the callers to leave the present picture alone.
    return staysInFolder(name) && isVeskFileExist(path) ? path : "";
}

int64_t expedition::forecastSeconds(const pugi::xml_node& area, int percentSaved)
{
    // Multiplying before dividing keeps the fraction: 90 minutes with 20 percent saved give 90 *
    // 60 * 80 / 100 = 4320 seconds.
    return int64_t{numberOf(area, "time")} * 60 * (100 - percentSaved) / 100;
}

int64_t expedition::forecastExperience(const pugi::xml_node& area, const pugi::xml_node& levels, int level,
                                       int percentMore)
{
    const pugi::xml_node own = childByKey(levels, "levelinfo", "level", std::to_string(level));
    // The "exp" values are running totals, so the rows must stand in rising order of level. With
    // 1000 after 600 the span is 400; a share of 25 percent gives 100, and 10 percent more gives
    // 110.
    const int64_t span = int64_t{numberOf(own, "exp")} - numberOf(own.previous_sibling("levelinfo"), "exp");
    const int64_t base = span * numberOf(area, "hero_xp") / 100;
    return base + base * percentMore / 100;
}
