#include "training/skills/HeroSkill.h"

#include "data/DataSkill.h"
#include "hero/HeroRecord.h"
#include "tron/TronBonus.h"

namespace
{
/// Heroes whose strength is their skill begin with two more of its levels, but pay for a level as if they hadn't.
constexpr int kInbornLevels = 2;
} // namespace

HeroSkill::HeroSkill(const JsonView& hero)
    : id(hero.at("skill_id").integer()), bonus(static_cast<int>(wornBonus(hero).skill)),
      own(static_cast<int>(hero.at("skill_level").number() - bonus)),
      isSpecialty(Specialty(hero.at("special").integer()) == Specialty::Skill)
{
}

TrainingPrice HeroSkill::price() const
{
    const int step = own - (isSpecialty ? kInbornLevels : 0);
    const auto spec = [&](const char* field) { return DataSkill::getSkillSpec(id, step, field).number(); };
    return {spec("cost"), spec("need_item"), spec("need_num")};
}

std::string skillEffect(int skillId, int level)
{
    return DataSkill::getSkillSpec(skillId, level, "desc1") + "\n" + DataSkill::getSkillSpec(skillId, level, "desc2");
}
