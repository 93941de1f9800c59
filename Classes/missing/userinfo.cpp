/*
 * Logs the call and returns null instead of a popup.
 */
#include "core/VeskCommon.h"
#include "missing/Missing.h"

VeskChatUserInfoPopup* VeskCommon::showUserInfoPopup(Node*)
{
    return notThereYet(), nullptr;
}
