/*
 * Finds experience values by hero level, mostly through one walk that stops at the level asked for
 * or at the last one.
 */
#include "data/DataHeroLevel.h"

pugi::xml_node DataHeroLevel::entry(int level)
{
    for (const pugi::xml_node& one : file().records()) {
        const int found = numberOf(one, kLayout.key);
        if (found == level || found >= kLastLevel)
            return one;
    }
    return {};
}

DataText DataHeroLevel::getLevelMinExp(int level)
{
    return file().text(level < kLastLevel ? file().record(level) : entry(level), "exp");
}

DataText DataHeroLevel::getLevelMaxExp(int level)
{
    const pugi::xml_node found = entry(level);
    // The last level has no next one, so its own starting value is the answer: 200 and 250 give
    // the same.
    if (!found || numberOf(found, kLayout.key) >= kLastLevel)
        return file().text(found, "exp");
    return found.next_sibling().child_value("exp");
}

DataText DataHeroLevel::getRequireExp(int level)
{
    const pugi::xml_node found = entry(level);
    return file().text(numberOf(found, kLayout.key) < kLastLevel ? found : pugi::xml_node(), "up_exp");
}
