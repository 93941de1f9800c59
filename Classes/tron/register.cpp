/*
 * Registers the tron cards, pages and popups under the names by which layouts ask for them. The
 * list is handed to a static AtStart object that nothing else here refers to, so a linker may drop
 * it if this is built into a static library.
 */
#include "core/AtStart.h"
#include "engine/layouts/Layout.h"
#include "tron/cards/VeskExterOne.h"
#include "tron/cards/VeskTronOne.h"
#include "tron/cards/VeskTronPartsOne.h"
#include "tron/pages/VeskExterOwn.h"
#include "tron/pages/VeskTronMake.h"
#include "tron/pages/VeskTronManage.h"
#include "tron/pages/VeskTronOwn.h"
#include "tron/pages/VeskTronParts.h"
#include "tron/popups/VeskExterSelect.h"
#include "tron/popups/VeskTronMakeResultPopup.h"
#include "tron/popups/VeskTronSelect.h"
#include "tron/popups/VeskTronUnlockResultPopup.h"

static const AtStart kTrons([] {
    // The string is separate from the C++ name: renaming a class means keeping its string or
    // changing the layouts with it.
    registerLayoutClass<VeskExterOne>("VeskExterOne");
    registerLayoutClass<VeskTronOne>("VeskTronOne");
    registerLayoutClass<VeskTronPartsOne>("VeskTronPartsOne");
    registerLayoutClass<VeskExterOwn>("VeskExterOwn");
    registerLayoutClass<VeskTronMake>("VeskTronMake");
    registerLayoutClass<VeskTronManage>("VeskTronManage");
    registerLayoutClass<VeskTronOwn>("VeskTronOwn");
    registerLayoutClass<VeskTronParts>("VeskTronParts");
    registerLayoutClass<VeskExterSelect>("VeskExterSelect");
    registerLayoutClass<VeskTronMakeResultPopup>("VeskTronMakeResultPopup");
    registerLayoutClass<VeskTronSelect>("VeskTronSelect");
    registerLayoutClass<VeskTronUnlockResultPopup>("VeskTronUnlockResultPopup");
});
