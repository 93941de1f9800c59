/*
 * Gives each message of the battle its phase, judged by the entry before it. parseWarData first
 * reorders each turn by itself, then walks all turns in one pass, so the first entry of a turn
 * still sees the last one of the turn before. The reordering has to be finished first, because the
 * phases depend on which entries end up side by side. The result is also written to the trace.
 */
#include "warprocess/timeline/ParseWarData.h"

#include "engine/services/Log.h"

#include <tuple>

namespace
{
using Phase = ParseWarData::Phase;

/// Moves shield messages behind the action that is under way.
std::vector<ParseWarData> reorderShields(const std::vector<WarMessage>& messages)
{
    // Shields wait in `held` until a new action begins: attack A, shield S, A again, then attack B
    // comes out as A, A, S, B.
    std::vector<ParseWarData> ordered;
    std::vector<ParseWarData> held;
    std::tuple<int, int, int> previous{-1, -1, -1};
    for (const WarMessage& message : messages) {
        const ParseWarData entry{message};
        if (entry.isShield()) {
            held.push_back(entry);
            continue;
        }
        const std::tuple<int, int, int> action{message.skill, message.attackId, message.attackSide};
        if (action == previous) {
            traceLine("skill_id=%d is going", message.skill);
        } else if (entry.isProtection()) {
            traceLine("protecting shield=%d prev_skill_id=%d is going", message.skill, std::get<0>(previous));
        } else {
            ordered.insert(ordered.end(), held.begin(), held.end());
            held.clear();
        }
        ordered.push_back(entry);
        // A protection doesn't count as the previous action, so the attack it cuts into is still
        // under way afterwards and held shields go on waiting.
        if (!entry.isProtection())
            previous = action;
    }
    // Shields with no new action after them close the turn, so none is lost.
    ordered.insert(ordered.end(), held.begin(), held.end());
    return ordered;
}

Phase phaseOfRepair(const WarMessage& message, const ParseWarData* previous, bool start, bool end)
{
    if (start)
        return Phase::Start;
    if (end)
        return Phase::End;
    // Each repair hit carries the chain on to the next, starting from a Start. An entry of another
    // skill in between breaks it, and the repairs that follow are Stray until a new Start.
    const bool underWay = previous && isAny(previous->message.skill, kMedicDrones) &&
                          (previous->phase == Phase::Start || previous->phase == Phase::Hit);
    return underWay ? Phase::Hit : Phase::Stray;
}

Phase phaseOf(const ParseWarData& entry, const ParseWarData* previous)
{
    const WarMessage& message = entry.message;
    const bool lasting = message.type == WarMessage::kPhase && message.destroy == 0;
    const bool start = lasting && message.damage == 1;
    const bool end = lasting && message.damage == 2;

    if (isAny(message.skill, kMedicDrones))
        return phaseOfRepair(message, previous, start, end);
    if (message.skill == kSoulDrinker)
        return start ? Phase::Start : message.type == WarMessage::kHit ? Phase::Hit : Phase::None;
    if (!entry.isPhased())
        return Phase::None;
    if (end)
        return Phase::End;
    if (!start)
        return Phase::Hit;
    // Only an End directly before counts; with another entry between them, the same skill gets a
    // plain Start. The two skills named below get Start in either case.
    const bool again = previous && previous->message.skill == message.skill && previous->phase == Phase::End;
    return again && message.skill != kAimedSalvo && message.skill != kBroadside ? Phase::Restart : Phase::Start;
}

void traceRecords(const std::vector<std::vector<ParseWarData>>& turns)
{
    const std::string rule(101, '-');
    traceLine("%s", rule.c_str());
    int index = 0;
    for (const auto& turn : turns) {
        for (const auto& [message, phase] : turn) {
            traceLine("    idx = %i, ", index++);
            traceLine("    state = %i", static_cast<int>(phase));
            traceLine("    type=%i, skill=%i, destory=%i, damage=%lld", message.type, message.skill, message.destroy,
                      static_cast<long long>(message.damage));
        }
    }
    traceLine("%s", rule.c_str());
}
} // namespace

std::vector<std::vector<ParseWarData>> parseWarData(const std::vector<WarTurn>& turns)
{
    std::vector<std::vector<ParseWarData>> parsed;
    for (const WarTurn& turn : turns)
        parsed.push_back(reorderShields(turn.messages));

    // Pointing into the vectors is sound here because `parsed` and its turns no longer grow.
    ParseWarData* previous = nullptr;
    for (auto& turn : parsed) {
        for (ParseWarData& entry : turn) {
            entry.phase = phaseOf(entry, previous);
            // That an entry was a Healing shows only when the next one is read, so its phase is
            // changed afterwards, once its own turn in the loop is over.
            if (entry.message.skill == kSoulDrinker && entry.phase == Phase::Start && previous &&
                previous->message.skill == kSoulDrinker)
                previous->phase = Phase::Healing;
            previous = &entry;
        }
    }
    traceRecords(parsed);
    return parsed;
}
