/*
 * Shows a mission's rewards and, when it goes on, makes the mission screen keep its tab and fetch
 * the list again before the base popup continues.
 */
#include "mission/list/VeskMissionRewardPopup.h"

void VeskMissionRewardPopup::bind(Binder& layout)
{
    ResultPopup::bind(layout);
    mRewards.bind(layout);
}

void VeskMissionRewardPopup::setData(const pugi::xml_node& mission)
{
    mRewards.show(mission);
    mRewards.centrePair();
}

void VeskMissionRewardPopup::goOn()
{
    if (screen) {
        screen->saveMissionScrollOffsetTab();
        screen->send_A08000();
    }
    ResultPopup::goOn();
}
