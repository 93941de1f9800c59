/*
 * Logs each call for a reward popup and returns null, so callers can't count on a popup to fill.
 */
#include "core/VeskCommon.h"
#include "missing/Missing.h"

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
