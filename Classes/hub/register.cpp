#include "core/AtStart.h"
#include "engine/layouts/Layout.h"
#include "hub/VeskGameMain.h"
#include "hub/VeskGameMainPackage.h"
#include "hub/VeskMainTop.h"
#include "hub/VeskStatusPopup.h"

static const AtStart kHub([] {
    registerLayoutClass<VeskGameMain>("VeskGameMain");
    registerLayoutClass<VeskGameMainPackage>("VeskGameMainPackage");
    registerLayoutClass<VeskMainTop>("VeskMainTop");
    registerLayoutClass<VeskStatusPopup>("VeskStatusPopup");
});
