/*
 * Makes the player's pages known to the rest of the program by name. A feature scene, the layout
 * classes and a hub notice are all registered from one AtStart object. The notice leads back to
 * the scene through the name registered here, so the two strings must stay the same.
 */
#include "core/AtStart.h"
#include "core/Openers.h"
#include "engine/layouts/Layout.h"
#include "hub/HubNotice.h"
#include "player/VeskTitleIconSmall.h"
#include "player/VeskTitleInfoPopup.h"
#include "player/info/VeskInfo.h"
#include "player/info/VeskInfoDefense.h"
#include "player/info/VeskInfoDefenseOne.h"
#include "player/info/VeskInfoMyInfo.h"
#include "player/info/VeskInfoMyInfoOptionPopup.h"
#include "player/info/VeskInfoMyInfoResetPopup.h"
#include "player/info/VeskInfoRank.h"
#include "player/info/VeskInfoRankOne.h"
#include "player/info/VeskInfoScene.h"
#include "player/titles/VeskTitleGetContentPopup.h"
#include "player/titles/VeskTitleGetNoticePopup.h"
#include "player/titles/VeskTitleGetRewardPopup.h"
#include "player/titles/VeskTitleIconOne.h"
#include "player/titles/VeskTitleSetPopup.h"
#include "player/titles/VeskTitleSetResultPopup.h"

static const AtStart kPlayer([] {
    // The factory passes the opening on, so that the scene can start on the reports or go straight
    // on to the account links.
    registerFeatureScene("VeskInfoScene",
                         [](const SceneOpening& opening) -> Scene* { return create<VeskInfoScene>(opening); });
    // These strings name classes, not layout files: VeskInfoMyInfo, for one, is read from the
    // layout VeskInfoMyInfo2.
    registerLayoutClass<VeskInfo>("VeskInfo");
    registerLayoutClass<VeskInfoMyInfo>("VeskInfoMyInfo");
    registerLayoutClass<VeskInfoMyInfoOptionPopup>("VeskInfoMyInfoOptionPopup");
    registerLayoutClass<VeskInfoMyInfoResetPopup>("VeskInfoMyInfoResetPopup");
    registerLayoutClass<VeskInfoDefense>("VeskInfoDefense");
    registerLayoutClass<VeskInfoDefenseOne>("VeskInfoDefenseOne");
    registerLayoutClass<VeskInfoRank>("VeskInfoRank");
    registerLayoutClass<VeskInfoRankOne>("VeskInfoRankOne");

    // The small icon stands inside other layouts, such as the ranking rows and the record's page,
    // which bind it as a member.
    registerLayoutClass<VeskTitleIconSmall>("VeskTitleIconSmall");
    registerLayoutClass<VeskTitleInfoPopup>("VeskTitleInfoPopup");
    registerLayoutClass<VeskTitleSetPopup>("VeskTitleSetPopup");
    registerLayoutClass<VeskTitleIconOne>("VeskTitleIconOne");
    registerLayoutClass<VeskTitleSetResultPopup>("VeskTitleSetResultPopup");
    registerLayoutClass<VeskTitleGetNoticePopup>("VeskTitleGetNoticePopup");
    registerLayoutClass<VeskTitleGetContentPopup>("VeskTitleGetContentPopup");
    registerLayoutClass<VeskTitleGetRewardPopup>("VeskTitleGetRewardPopup");

    // The notice is on while the store counts at least one under ntf.defence. Opening it sets
    // attacks, which makes the scene turn to its second tab, the defence reports, as it enters.
    registerHubNotice({.name = "Defence",
                       .isOn = [] { return store("ntf.defence").integer() > 0; },
                       .open = [](Node&) { pushFeatureScene("VeskInfoScene", {.attacks = true}); }});
});
