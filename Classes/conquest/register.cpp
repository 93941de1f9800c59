/*
 * Registers the pursuit's scene and layout classes by name at program start, so that they can be
 * created from a name.
 */
#include "conquest/VeskConquerHelpPopup.h"
#include "conquest/VeskConquerScene.h"
#include "conquest/VeskConquerStart.h"
#include "conquest/ending/VeskConquerRewardReceivePopup.h"
#include "conquest/ending/VeskConquerRewardSelectPopup.h"
#include "conquest/run/VeskConquerEnemyInfoPopup.h"
#include "conquest/run/VeskConquerMain.h"
#include "core/AtStart.h"
#include "engine/layouts/Layout.h"

// Nothing refers to this object; its construction alone matters. A linker may drop such an object
// file from a static library unless told to keep it.
static const AtStart kConquest([] {
    registerFeatureScene<VeskConquerScene>("VeskConquerScene");
    registerLayoutClass<VeskConquerStart>("VeskConquerStart");
    registerLayoutClass<VeskConquerHelpPopup>("VeskConquerHelpPopup");
    registerLayoutClass<VeskConquerMain>("VeskConquerMain");
    registerLayoutClass<VeskConquerEnemyOne>("VeskConquerEnemyOne");
    registerLayoutClass<VeskConquerPoint>("VeskConquerPoint");
    registerLayoutClass<VeskConquerEnemyInfoPopup>("VeskConquerEnemyInfoPopup");
    registerLayoutClass<VeskConquerRewardSelectPopup>("VeskConquerRewardSelectPopup");
    registerLayoutClass<VeskConquerRewardReceivePopup>("VeskConquerRewardReceivePopup");
});
