#pragma once

#include "data/DataTable.h"

/// The heroes' skills, and who masters which. Ids above 3000 are leader abilities and stand in DataLeader.
class DataSkill : public DataTable<DataSkill>
{
public:
    static constexpr TableLayout kLayout{"DataSkill", "vqdata_skill.xml", "skilldatas", "skilldata", "id", "[unknown]"};

    /// Reads both files; the result is that of the skills alone.
    bool init();

    static bool isLeaderSkill(int id) { return id > 3000; }
    static bool isHeroMaster(int jobId, int skillId);
    static bool isAdvSkill(int id);

    /// The name of a skill or of a leader ability.
    static DataText getSkillNameById(int id);
    /// The name of a skill; leader abilities are unknown here.
    static DataText getSkillNameById(const std::string& id);
    static DataText getSkillDescById(int id) { return file().known(file().record(id), "desc"); }
    static int getSkillMaxLevel(int id);
    /// A field of one of the skill's levels.
    static DataText getSkillSpec(int id, int level, const std::string& field);

    /// The skill that this one turns into, and what that takes.
    static int getAdvSkillID(int id) { return firstNumber(id, "adv_skill", "adv_skill"); }
    static int getAdvSkillCost(int id) { return firstNumber(id, "adv_skill", "adv_cost"); }
    static int getAdvSkillAdvItemID(int id) { return firstNumber(id, "adv_item_id", "adv_item_id"); }
    static int getAdvSkillAdvItemNum(int id) { return firstNumber(id, "adv_item_num", "adv_item_num"); }

private:
    /// A number of the first record with this id that has the wanted element.
    static int firstNumber(int id, const char* wanted, const char* field);

    pugi::xml_document mMasters;
};
