/*
 * Finds a module's level across the records with its id; a missing level or field reads as
 * unknown.
 */
#include "data/DataSystem.h"

DataText DataSystem::getDataByIDLevel(int id, int level, const std::string& field)
{
    const auto findLevel = [&](const pugi::xml_node& system) {
        return childByKey(system.child("system_leveldatas"), "system_leveldata", "lv", level);
    };
    return file().known(file().search(id, findLevel), field);
}
