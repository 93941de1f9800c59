/*
 * Registers the popups and row cards of hero training with the layout reader, each under a string
 * equal to its class name. Nothing here is called by name: a static object carries the whole list.
 * A new class that layouts are to create needs a line here too.
 */
#include "core/AtStart.h"
#include "engine/layouts/Layout.h"
#include "training/VeskHeroExpTrainPopup.h"
#include "training/VeskHeroLevelup.h"
#include "training/VeskHeroManagePopup.h"
#include "training/skills/SkillRows.h"
#include "training/skills/VeskHeroAbilityPopup.h"
#include "training/skills/VeskHeroLeaderPopup.h"
#include "training/skills/VeskHeroSkillEnhancePopup.h"
#include "training/skills/VeskHeroSkillPopup.h"
#include "training/skills/VeskHeroSkillPopup2.h"
#include "training/stats/VeskHeroStatProgramPopup.h"
#include "training/stats/VeskHeroStatTrainPopup.h"
#include "training/transfer/VeskHeroInitiatePopup.h"
#include "training/transfer/VeskHeroInitiateResultPopup.h"

// This object is constructed during static initialisation, whose order across source files the
// language leaves open, so the list shouldn't lean on another file's statics.
static const AtStart kTraining([] {
    registerLayoutClass<VeskHeroAbilityPopup>("VeskHeroAbilityPopup");
    registerLayoutClass<VeskHeroExpTrainPopup>("VeskHeroExpTrainPopup");
    registerLayoutClass<VeskHeroInitiatePopup>("VeskHeroInitiatePopup");
    registerLayoutClass<VeskHeroInitiateResultPopup>("VeskHeroInitiateResultPopup");
    // The two leader rows add nothing to their base classes, yet they need entries of their own
    // because readLayout() is asked for them by their own type.
    registerLayoutClass<VeskHeroLeaderDesc>("VeskHeroLeaderDesc");
    registerLayoutClass<VeskHeroLeaderOne>("VeskHeroLeaderOne");
    registerLayoutClass<VeskHeroLeaderPopup>("VeskHeroLeaderPopup");
    registerLayoutClass<VeskHeroLevelup>("VeskHeroLevelup");
    registerLayoutClass<VeskHeroManagePopup>("VeskHeroManagePopup");
    registerLayoutClass<VeskHeroSkillDesc>("VeskHeroSkillDesc");
    registerLayoutClass<VeskHeroSkillEnhancePopup>("VeskHeroSkillEnhancePopup");
    registerLayoutClass<VeskHeroSkillOne>("VeskHeroSkillOne");
    registerLayoutClass<VeskHeroSkillPopup>("VeskHeroSkillPopup");
    registerLayoutClass<VeskHeroSkillPopup2>("VeskHeroSkillPopup2");
    registerLayoutClass<VeskHeroStatProgramPopup>("VeskHeroStatProgramPopup");
    registerLayoutClass<VeskHeroStatTrainPopup>("VeskHeroStatTrainPopup");
});
