#include "bridge/VeskModuleManager.h"
#include "bridge/VeskTitleYsdkSignInPopup.h"
#include "core/Features.h"
#include "core/VeskCommon.h"
#include "core/WaysIn.h"
#include "engine/Layout.h"

static const AtStart kBridge([] {
    registerLayoutClass<VeskTitleYsdkSignInPopup>("VeskTitleYsdkSignInPopup");
    // Only the publisher's edition would open it, on its title.
    registerWayIn("VeskTitleYsdkSignInPopup",
                  [] { common().addModalPopup(readLayout<Popup>("ccb/VeskTitleYsdkSignInPopup")); });
});

bool features::isProviderSignInUnderWay()
{
    return moduleManager().mModuleState >= kModuleGuest;
}

void features::restartAtLoading()
{
    moduleManager().goLoading();
}

void features::reportRole()
{
    moduleManager().qsdkSetRoleInfo(false);
}
