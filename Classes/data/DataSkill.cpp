/*
 * Answers questions about skills from two documents, the skill records and the lists of masters.
 * Several records may share an id, so the lookups differ in which one they use: names and the
 * highest level come from the first record, while level fields and advancement numbers come from
 * the first record that has them.
 */
#include "data/DataSkill.h"

#include "data/DataLeader.h"

#include <algorithm>

bool DataSkill::init()
{
    loadXmlDoc(mMasters, "vqdata_heromaster.xml");
    return DataTable::init();
}

static bool lists(const pugi::xml_node& list, const char* name, int id)
{
    const auto entries = list.children(name);
    return std::any_of(entries.begin(), entries.end(),
                       [&](const pugi::xml_node& entry) { return DataText(entry.child_value()).number() == id; });
}

bool DataSkill::isHeroMaster(int jobId, int skillId)
{
    // The two lists aren't paired: each listed job masters each listed skill.
    const pugi::xml_node masters = getInstance()->mMasters.child("heromasterdata");
    return lists(masters.child("job_ids"), "job_id", jobId) && lists(masters.child("skill_ids"), "skill_id", skillId);
}

bool DataSkill::isAdvSkill(int id)
{
    int advanced = 0;
    // Runs to the end, so the last record with the element decides.
    for (const pugi::xml_node& skill : file().records())
        if (numberOf(skill, kLayout.key) == id && skill.child("adv_skill"))
            advanced = numberOf(skill, "adv_skill");
    return advanced > 0;
}

DataText DataSkill::getSkillNameById(int id)
{
    // A record without a name answers "[unknown]"; the leaders are asked only when there is no
    // record.
    const pugi::xml_node skill = file().record(id);
    return skill ? file().known(skill, "name") : DataLeader::getLeaderNameById(id);
}

DataText DataSkill::getSkillNameById(const std::string& id)
{
    return file().known(file().record(DataText(id).number()), "name");
}

int DataSkill::getSkillMaxLevel(int id)
{
    int highest = 0;
    for (const pugi::xml_node& level : file().record(id).child("specdatas").children("specdata"))
        highest = std::max(highest, numberOf(level, "lv"));
    return highest;
}

DataText DataSkill::getSkillSpec(int id, int level, const std::string& field)
{
    const auto findLevel = [&](const pugi::xml_node& skill) {
        return childByKey(skill.child("specdatas"), "specdata", "lv", level);
    };
    return file().text(file().search(id, findLevel), field);
}

int DataSkill::firstNumber(int id, const char* wanted, const char* field)
{
    // An empty node makes the search go on to the next record with this id.
    const auto hasWanted = [&](const pugi::xml_node& skill) { return skill.child(wanted) ? skill : pugi::xml_node(); };
    return numberOf(file().search(id, hasWanted), field);
}
