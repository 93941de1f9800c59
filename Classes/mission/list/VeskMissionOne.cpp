/*
 * Binds the row's reward slots and its tap, and gives the reward popup a link back to the mission
 * screen, so that the popup can have the list fetched again when it goes on.
 */
#include "mission/list/VeskMissionOne.h"

#include "core/News.h"
#include "engine/layouts/Layout.h"
#include "mission/list/VeskMissionRewardPopup.h"

void VeskMissionOne::bind(Binder& layout)
{
    MissionRow::bind(layout);
    mRewards.bind(layout);
    layout.button("onMissionButtonClicked", this, &VeskMissionOne::onMissionButtonClicked);
}

void VeskMissionOne::showMissionRewardPopup(const pugi::xml_node& mission)
{
    if (auto* popup = dynamic_cast<VeskMissionRewardPopup*>(news().showMissionRewardPopup())) {
        popup->screen = screen;
        popup->setData(mission);
    }
}
