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
    afterNotices({this, &VeskMissionRewardPopup::fetchList}); // the claim may have brought a level or a title
}

void VeskMissionRewardPopup::fetchList()
{
    if (!screen)
        return;
    screen->saveMissionScrollOffsetTab();
    screen->send_A08000();
}
