/*
 * Registers the sign-in popup's layout class at start and forwards three feature calls to the
 * module manager.
 */
#include "bridge/VeskModuleManager.h"
#include "bridge/VeskTitleYsdkSignInPopup.h"
#include "core/AtStart.h"
#include "core/Features.h"
#include "engine/layouts/Layout.h"

static const AtStart kBridge([] { registerLayoutClass<VeskTitleYsdkSignInPopup>("VeskTitleYsdkSignInPopup"); });

bool features::isProviderSignInUnderWay()
{
    // Relies on the states' order: 20 and 30 count, 0 and 10 don't.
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
