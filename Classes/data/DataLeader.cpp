/*
 * Finds the per-level values of a leader in the list nested in its record.
 */
#include "data/DataLeader.h"

int DataLeader::getLeaderMaxLevel(int id)
{
    for (const pugi::xml_node& level : file().record(id).child("leveldatas").children("leveldata"))
        if (numberOf(level, "cost") <= 0)
            return numberOf(level, "lv");
    // Reached when the record is missing or each of its levels still costs something.
    return 4;
}

DataText DataLeader::getLeaderSpec(int id, int level, const std::string& field)
{
    const auto findLevel = [&](const pugi::xml_node& leader) {
        return childByKey(leader.child("leveldatas"), "leveldata", "lv", level);
    };
    return file().text(file().search(id, findLevel), field);
}
