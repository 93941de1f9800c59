/*
 * Makes the research feature known to the program: its scene, the classes its layouts ask for by
 * name, and the hub notice for hyper research. The popups and cards of this feature are created
 * from their layouts through the names given here. The notice has two functions: one reads the
 * user's stage to tell whether something waits, the other opens the scene at hyper research.
 */
#include "bases/GlowIcon.h"
#include "core/AtStart.h"
#include "core/OwnEmpire.h"
#include "core/Popups.h"
#include "engine/services/Settings.h"
#include "hub/HubNotice.h"
#include "research/VeskResearchScene.h"
#include "research/detail/VeskAResearchInfoPopup.h"
#include "research/detail/VeskTComparePopup.h"
#include "research/detail/VeskTResearchInfoPopup.h"
#include "research/facility/VeskHResearch.h"
#include "research/facility/VeskHResearchConstruct.h"
#include "research/facility/VeskHResearchConstructBefore.h"
#include "research/facility/VeskHResearchConstructInfoPopup.h"
#include "research/facility/VeskHResearchDoCore.h"
#include "research/facility/VeskHResearchInfoPopup.h"
#include "research/general/VeskGResearchCat.h"
#include "research/general/VeskGResearchInfoPopup.h"
#include "research/general/VeskGResearchItem.h"
#include "research/general/VeskGResearchMain.h"
#include "research/hyper/HyperAbilityCard.h"
#include "research/hyper/HyperTechPopup.h"
#include "research/hyper/VeskHResearchHelpPopup.h"
#include "research/hyper/VeskHResearchResetPopup.h"
#include "research/hyper/VeskHResearchShipOne.h"
#include "research/tree/VeskAResearchCat.h"
#include "research/tree/VeskAResearchItem.h"
#include "research/tree/VeskTResearchCat.h"
#include "research/tree/VeskTResearchItem.h"
#include "research/tree/VeskTResearchMain.h"

namespace
{
bool isHyperResearchWaiting()
{
    const int stage = store("info.user.hyper").integer();
    // At this stage the notice stays on until a positive number is stored in the setting, which is
    // kept for each empire separately.
    if (stage == 100) // the facility can be built
        return settings().number(settingOfEmpire("HResearchConstruct")) <= 0;
    // Of the later stages, those ending in 9 count, up to 1009: 109 and 1009 do, 110 and 1019
    // don't.
    return stage > 100 && stage <= 1009 && stage % 10 == 9;
}

void openHyperResearch(Node&)
{
    // An error popup takes the place of the scene, so nothing is pushed when one is shown.
    if (!popups().showServerErrorPopup())
        pushFeatureScene("VeskResearchScene", {.hyperResearch = true});
}
} // namespace

// The object isn't used again; it exists so that its constructor receives the registrations.
static const AtStart kResearch([] {
    registerFeatureScene<VeskResearchScene>("VeskResearchScene");

    // The string is the name that layouts go by and may differ from the C++ class, so renaming a
    // class must leave it as it is.
    registerLayoutClass<VeskGResearchMain>("VeskGResearchMain");
    registerLayoutClass<VeskGResearchCat>("VeskGResearchCat");
    registerLayoutClass<VeskGResearchItem>("VeskGResearchItem");
    registerLayoutClass<VeskGResearchInfoPopup>("VeskGResearchInfoPopup");

    registerLayoutClass<VeskTResearchMain>("VeskTResearchMain");
    registerLayoutClass<VeskTResearchCat>("VeskTResearchCat");
    registerLayoutClass<VeskTResearchItem>("VeskTResearchItem");
    registerLayoutClass<VeskTResearchInfoPopup>("VeskTResearchInfoPopup");
    registerLayoutClass<VeskAResearchCat>("VeskAResearchCat");
    registerLayoutClass<VeskAResearchItem>("VeskAResearchItem");
    registerLayoutClass<VeskAResearchInfoPopup>("VeskAResearchInfoPopup");
    registerLayoutClass<VeskTCompareItem>("VeskTCompareItem");
    registerLayoutClass<VeskTComparePopup>("VeskTComparePopup");

    // This layout gets the shared panel class and not one of its own.
    registerLayoutClass<HyperPanel>("VeskHResearchImpossible");
    registerLayoutClass<VeskHResearchConstructBefore>("VeskHResearchConstructBefore");
    registerLayoutClass<VeskHResearchConstruct>("VeskHResearchConstruct");
    registerLayoutClass<VeskHResearchConstructStepOne>("VeskHResearchConstructStepOne");
    registerLayoutClass<VeskHResearchConstructInfoPopup>("VeskHResearchConstructInfoPopup");
    registerLayoutClass<VeskHResearch>("VeskHResearch");
    registerLayoutClass<VeskHResearchDoCore>("VeskHResearchDoCore");
    registerLayoutClass<VeskHResearchInfoPopup>("VeskHResearchInfoPopup");

    // One class serves the three families. The lambda holds a reference to its family, as the
    // popup does, which works because kHyperFamilies lasts as long as the program.
    for (const HyperFamily& family : kHyperFamilies)
        registerLayoutClass(family.popup, [&family] { return create<HyperTechPopup>(family); });
    registerLayoutClass<VeskHResearchShipOne>("VeskHResearchShipOne");
    // Weapons and devices share a card class and differ in the name passed to it. The names
    // registered for the three cards must match `card` in kHyperFamilies.
    registerLayoutClass("VeskHResearchWeaponOne", [] { return create<HyperAbilityCard>("weapon_info"); });
    registerLayoutClass("VeskHResearchDeviceOne", [] { return create<HyperAbilityCard>("device_info"); });
    registerLayoutClass<VeskHResearchResetPopup>("VeskHResearchResetPopup");
    registerLayoutClass<VeskHResearchHelpPopup>("VeskHResearchHelpPopup");
    // The help popup's catalogue reads its icons under this name and expects a GlowIcon.
    registerLayoutClass<GlowIcon>("VeskHResearchIconOne");

    registerHubNotice({.name = "Research", .isOn = isHyperResearchWaiting, .open = openHyperResearch, .pulses = true});
});
