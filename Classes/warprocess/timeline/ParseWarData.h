#pragma once

#include "warprocess/timeline/WarRecord.h"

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
    bool isPhased() const;
    bool isShield() const { return message.skill == 3421 || message.skill == 3431; }
    bool isProtection() const { return message.skill == 74 || message.skill == 174; }
};

/// The turns in the order in which they are shown: shields go up just before the next new action.
std::vector<std::vector<ParseWarData>> parseWarData(const std::vector<WarTurn>& turns);
