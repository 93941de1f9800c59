#pragma once

#include "warprocess/timeline/ParseWarData.h"
#include "warprocess/timeline/WarScript.h"

/// A fleet that a skill message names further on: its buff to set or to take off, and the value shown for it.
struct WarSkillTarget {
    WarFleetKey fleet;
    int buff = 0;
    int value = 0;
};

/// Finds for each skill who shows it, whom it acts on and what it fires.
class WarSkillCatalogue
{
public:
    static constexpr size_t kMostTargets = 12;

    /// A skill message as the time line hands it on.
    struct Call {
        const ParseWarData& record;
        const VeskWarEntityShotData& data;
        float time = 0;
        int options = 0;
    };
    struct Packed {
        WarSkill* skill;
        float hit;  // when the result shows
        float next; // when the next action may start
    };

    WarSkillCatalogue(WarField& field, const WarRecord& record, WarScript& script)
        : mField(field), mRecord(record), mScript(script)
    {
    }

    /// The skill's actor, with its buffs filed. `targets` is null when the message lists none.
    WarSkill& cookNewSkillActor(const Call& call, const std::vector<WarSkillTarget>* targets = nullptr);
    /// The skill's shots; returns the one that lands the damage.
    WarShot& makeSkillShot(const WarSkill& skill, const Call& call);
    Packed packSkillShot(const Call& call);

private:
    void invokeOn(WarSkill& skill, const WarFleetKey& target, float duration);
    void aimAtTargets(WarSkill& skill, const std::vector<WarSkillTarget>& targets);
    void fileBuffs(WarSkill& skill, const Call& call, const std::vector<WarSkillTarget>* targets);
    void addEnableBuffWithTarget(WarSkill& skill, const WarBuffKeyframe& keyframe);
    void beginLastingState(const Call& call);
    std::vector<WarSkillTarget> everyFleetOf(int side) const;

    WarField& mField;
    const WarRecord& mRecord;
    WarScript& mScript;
};
