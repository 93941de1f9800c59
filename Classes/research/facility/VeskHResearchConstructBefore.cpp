/*
 * Shows the introduction page and remembers, under a settings key made for the empire, that the
 * player has passed it.
 */
#include "research/facility/VeskHResearchConstructBefore.h"

#include "core/OwnEmpire.h"
#include "core/Store.h"
#include "engine/services/Settings.h"

namespace
{
std::string settingKey()
{
    return settingOfEmpire("HResearchConstruct");
}
} // namespace

bool VeskHResearchConstructBefore::wasPassed()
{
    return settings().number(settingKey()) > 0;
}

void VeskHResearchConstructBefore::bind(Binder& layout)
{
    HyperPanel::bind(layout);
    layout.button("onConstructButtonClicked", this, &VeskHResearchConstructBefore::onConstructButtonClicked);
}

void VeskHResearchConstructBefore::onConstructButtonClicked()
{
    // Saved before the scene moves on, so that wasPassed() already answers true by then.
    settings().setNumber(settingKey(), 1);
    if (researchScene())
        researchScene()->goHyperResearch();
}
