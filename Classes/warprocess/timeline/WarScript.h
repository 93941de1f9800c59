#pragma once

#include "warprocess/actors/WarField.h"
#include "warprocess/timeline/VeskWarEntityShotData.h"

#include <deque>

/// A shot: leaves at its birth, lands at its hit, and shows its number until its death.
struct WarShot {
    enum class Kind {
        Weapon,    // beam, missile, fighter or cannon, by weapon type
        Damage,    // only the number of a hit, or the miss
        Gain,      // only the number of ships that come back
        Failed,    // a state that did not take
        SkillBeam, // aims at the middle of the field
    };

    Kind kind = Kind::Weapon;
    VeskWarEntityShotData data;
    int ship = 0; // which picture of the fleet fires
    float birth = 0;
    float hit = 0;
    float death = 0;
    float delay = 0;
};

/// A buff that a skill puts on a fleet, or takes off it.
struct WarBuffKeyframe {
    float time = 0;
    int buff = 0;
    int value = 0;
    int enable = 0;
    WarFleetKey fleet;
};

/// A skill: its name shows from its birth, its effect from its start to its death.
struct WarSkill {
    enum class Kind { Shot, ShotAllOne, ShotSpray, ShotHeal, ShotAllTarget, Buff };
    static constexpr size_t kMostTargets = 10;
    static constexpr int kNoOwnShots = 1; // options: the skill itself is all that shows
    static constexpr int kQuickNext = 2;  // the next action may start right after the hit

    Kind kind = Kind::Shot;
    int id = 0;
    int options = 0;
    int turnIndex = 0;
    WarFleetKey user;
    WarFleetKey target;
    float birth = 0;
    float start = 0;
    float death = 0;
    float iconTime = 0; // when the buff icons of its targets pop
    bool releasesCamera = false;
    int linkedShot = -1; // index of the shot that lands its damage
    std::vector<WarFleetKey> targets;
    std::vector<WarBuffKeyframe> buffs;

    bool shoots() const { return kind != Kind::Buff; }
    bool isActiveSkillEffectOpt(int bits) const { return (options & bits) == bits; }
    void addSkillTargetMore(const WarFleetKey& fleet)
    {
        if (targets.size() < kMostTargets)
            targets.push_back(fleet);
    }
};

/// A state that lasts on a fleet until a round begins.
struct WarState {
    static constexpr int kLastRound = 51;

    int code = 0;
    WarFleetKey target;
    float start = 0;
    int firstRound = 0;
    int64_t endRound = kLastRound;
    int amount = 0;
    int variant = 1;
};

/// A free effect that follows a fleet.
struct WarFlowEffect {
    int skill = 0;
    WarFleetKey target;
    float start = 0;
    float death = 0;
};

/// A hero steps forward when its fleet acts, and back again.
struct WarHeroKeyframe {
    int side = 0;
    int slot = 0;
    float time = 0;
    bool active = false;
    int skill = 0;

    auto operator<=>(const WarHeroKeyframe&) const = default;
};

/// All that a battle shows, set on the war clock before it starts. What befalls the fleets stands with them.
class WarScript
{
public:
    static constexpr int kMostRounds = 51;

    explicit WarScript(WarField& field) : mField(&field) {}

    /// One shot of a fleet's weapon.
    WarShot& addShot(VeskWarEntityShotData data, int ship, float birth, bool carriesDamage);
    /// The shots of `count` ships, one after the other; returns the last, which shows the result.
    WarShot& addVolley(const VeskWarEntityShotData& data, int count, float birth);
    /// No shot to be seen, only its number.
    WarShot& addNumber(WarShot::Kind kind, VeskWarEntityShotData data, float birth);
    WarState& addState(const VeskWarEntityShotData& data, float start);
    WarFlowEffect& addFlowEffect(const VeskWarEntityShotData& data, float start);

    std::deque<WarShot> shots; // a deque: what was added stays where it is
    std::deque<WarSkill> skills;
    std::deque<WarState> states;
    std::deque<WarFlowEffect> flowEffects;
    std::vector<WarHeroKeyframe> heroes;
    std::vector<float> roundStarts;
    float closeBattle = 0;
    float duration = 0;

private:
    WarField* mField;
};
