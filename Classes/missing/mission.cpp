#include "core/Features.h"
#include "core/VeskCommon.h"
#include "missing/Missing.h"
#include "mission/VeskTutorialMission.h"

#include <pugixml.hpp>

Node* VeskTutorialMission::makeTutorialMissionPopup(Node*)
{
    return notThereYet(), nullptr;
}
VeskRewardType1Popup* VeskCommon::showRewardType1Popup(int, const pugi::xml_node&, int)
{
    return notThereYet(), nullptr;
}
VeskRewardType2Popup* VeskCommon::showRewardType2Popup(int, const pugi::xml_node&)
{
    return notThereYet(), nullptr;
}
VeskRewardType3Popup* VeskCommon::showRewardType3Popup(int, const pugi::xml_node&)
{
    return notThereYet(), nullptr;
}
VeskRewardType4Popup* VeskCommon::showRewardType4Popup(int, const pugi::xml_node&, bool)
{
    return notThereYet(), nullptr;
}
