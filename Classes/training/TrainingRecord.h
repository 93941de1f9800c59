#pragma once

#include "core/Store.h"

#include <array>

/// A new programme for stat trainings: the stored "C16016".
struct NewProgram {
    NewProgram()
    {
        const JsonView created = store("C16016");
        itemsUsed = created("step2").integer();
        stats = {created("step3").integer(), created("step4").integer(), created("step5").integer()};
    }
    int itemsUsed;
    std::array<int, 3> stats; ///< the change of attack, defence and govern
};

/// Experience, ability and skill that pass from a retired hero to his heir.
using Inheritance = std::array<int64_t, 3>;

/// What a transfer would pass on, by its preview, the stored "C16117". The advanced one costs crystals.
inline Inheritance previewedInheritance(bool advanced)
{
    const JsonView preview = store("C16117");
    if (advanced)
        return {preview("step4").number(), preview("step5").number(), preview("step6").number()};
    return {preview("step").number(), preview("step2").number(), preview("step3").number()};
}
inline int64_t advancedTransferPrice()
{
    return store("C16117.step7").number();
}

/// What the transfer has passed on, by its answer, the stored "C16118".
inline Inheritance passedInheritance()
{
    const JsonView transfer = store("C16118");
    return {transfer("step").number(), transfer("step2").number(), transfer("step3").number()};
}
