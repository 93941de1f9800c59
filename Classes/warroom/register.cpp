/*
 * Makes the war room's screens, popups and their rows known to the layout reader by name, through
 * an AtStart object. openWarRoom, for one, relies on this when it reads its layout.
 */
#include "core/AtStart.h"
#include "engine/layouts/Layout.h"
#include "warroom/VeskWarSituationRoom.h"
#include "warroom/results/VeskWarResultDamagePopup.h"
#include "warroom/results/VeskWarResultDamagePopupOne.h"
#include "warroom/results/VeskWarResultPointPopup.h"
#include "warroom/results/VeskWarResultRewardPopup.h"
#include "warroom/room/VeskFleetSelect.h"
#include "warroom/room/VeskFleetSelectOne.h"
#include "warroom/room/VeskFormationOne.h"
#include "warroom/room/VeskFormationSelect.h"
#include "warroom/room/VeskWarSituationRoomMakeAllPopup.h"
#include "warroom/room/VeskWarSituationRoomOne.h"
#include "warroom/room/VeskWarTip.h"

// Nothing calls this by name: constructing the static object is what hands over the function.
static const AtStart kWarRoom([] {
    // Each string is looked up as text, so renaming a class in C++ alone changes nothing for the
    // layouts, while a changed string must be changed there too.
    registerLayoutClass<VeskWarSituationRoom>("VeskWarSituationRoom");
    registerLayoutClass<VeskWarSituationRoomOne>("VeskWarSituationRoomOne");
    registerLayoutClass<VeskWarSituationRoomMakeAllPopup>("VeskWarSituationRoomMakeAllPopup");
    registerLayoutClass<VeskFleetSelect>("VeskFleetSelect");
    registerLayoutClass<VeskFleetSelectOne>("VeskFleetSelectOne");
    registerLayoutClass<VeskFormationSelect>("VeskFormationSelect");
    registerLayoutClass<VeskFormationOne>("VeskFormationOne");
    registerLayoutClass<VeskWarTip>("VeskWarTip");
    registerLayoutClass<VeskWarResultPointPopup>("VeskWarResultPointPopup");
    registerLayoutClass<VeskWarResultRewardPopup>("VeskWarResultRewardPopup");
    registerLayoutClass<VeskWarResultDamagePopup>("VeskWarResultDamagePopup");
    registerLayoutClass<VeskWarResultDamagePopupOne>("VeskWarResultDamagePopupOne");
});
