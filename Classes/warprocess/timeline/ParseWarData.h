#pragma once

#include "warprocess/timeline/WarRecord.h"
#include "warprocess/timeline/WarSkillRules.h"

/// A message with what it means in the run of the messages around it.
struct ParseWarData {
    enum class Phase {
        None,
        Start,   // a lasting skill begins; its first hit shows the skill
        Restart, // it begins again right after its end
        Hit,     // it lands
        End,
        Stray,   // a repair outside of its phase: plain fire
        Healing, // a drain that gives back to its user before it hits
    };

    WarMessage message;
    Phase phase = Phase::None;

    /// A skill that fires again and again between a start and an end.
    bool isPhased() const { return WarSkillRule::of(message.skill).phased; }
    bool isShield() const { return ::isShield(message.skill); }
    bool isProtection() const { return isAny(message.skill, kBodyguard); }
};

/// The turns in the order in which they are shown: shields go up just before the next new action.
std::vector<std::vector<ParseWarData>> parseWarData(const std::vector<WarTurn>& turns);
