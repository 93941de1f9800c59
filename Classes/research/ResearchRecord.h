#pragma once

#include "core/Store.h"

/// The steps of a general research: the stored "C04200".
struct ResearchSteps {
    int done = store("C04200.step").integer(), needed = store("C04200.step2").integer();
};

// --- The hyper facility: the stored "C04301" ---

namespace facility
{
/// Seconds until its stage or run is done.
inline constexpr const char* kTimeLeft = "C04301.step2";

/// How far it has come; FacilityRules tells the steps.
inline int step()
{
    return store("C04301.step").integer();
}
/// Knowledge of hyper ships, weapons and devices, from 0.
inline int knowledge(int kind)
{
    return store(format("C04301.step%d", 3 + kind)).integer();
}
/// The share that its hero adds to the yields.
inline int64_t heroEffect()
{
    return store("C04301.step6").number();
}
} // namespace facility

/// The same three kinds, in the answers to a run and to a look at the technologies.
inline int64_t knowledgeIn(const JsonView& reply, int kind)
{
    return reply(kind == 0 ? "step" : format("step%d", 1 + kind)).number();
}

/// Upgrades of a hyper technology that are undone: the stored "C04310", and the answer to the order.
struct UpgradeReset {
    explicit UpgradeReset(const JsonView& reply) : price(reply("step").number()), knowledge(reply("step3").number()) {}
    int64_t price, knowledge; ///< the latter comes back
};
