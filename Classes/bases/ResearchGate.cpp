/*
 * Compares the stored research power with a requirement and writes both figures and the warning
 * into the bound labels. The stored value is read anew on each call, so the same gate can be shown
 * again.
 */
#include "bases/ResearchGate.h"

#include "bases/Fill.h"
#include "core/Format.h"
#include "core/Store.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

void ResearchGate::bind(Binder& layout)
{
    BIND(layout, mResearchPointRequiredMsg, mResearchPointOver, mWarning);
    mUsual = mResearchPointRequiredMsg->color();
}

bool ResearchGate::show(int64_t required, Style style)
{
    const int64_t power = store("info.user.research_power").number();
    const bool lacking = power < required;
    const std::string own = term("research_rp_now") + " " + number_format(power);
    setText(mResearchPointOver, style == kInBrackets ? "(" + own + ")" : own);
    setText(mResearchPointRequiredMsg, number_format(required));
    // The colour noted in bind goes along, so that a later call with enough power can undo the
    // red.
    setAlarmed(mResearchPointRequiredMsg, lacking, mUsual);
    setText(mWarning, lacking ? term("msg_rp_required") : "");
    setShown(mWarning, lacking);
    return !lacking;
}
