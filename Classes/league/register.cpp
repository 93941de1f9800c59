/*
 * Registers the league's scene and layout classes under their names while the program starts.
 * Pages and popups elsewhere in the league ask readLayout for a layout path and an expected type,
 * which is sometimes just the base Popup. The names here are plain strings, so a misspelt one
 * compiles without complaint.
 */
#include "core/AtStart.h"
#include "engine/layouts/Layout.h"
#include "league/VeskLeagueGradeOne.h"
#include "league/VeskLeagueHelpPopup.h"
#include "league/VeskLeagueScene.h"
#include "league/VeskLeagueStar.h"
#include "league/battles/VeskLeagueFormationOne.h"
#include "league/battles/VeskLeagueFormationPopup.h"
#include "league/battles/VeskLeagueRecordOne.h"
#include "league/battles/VeskLeagueRecordPopup.h"
#include "league/battles/VeskLeagueWarResultPopup.h"
#include "league/fame/VeskLeagueHOF.h"
#include "league/fame/VeskLeagueHOFDetailOne.h"
#include "league/fame/VeskLeagueHOFDetailPopup.h"
#include "league/fame/VeskLeagueHOFFirst.h"
#include "league/round/VeskLeagueChampionOne.h"
#include "league/round/VeskLeagueChampionPopup.h"
#include "league/round/VeskLeagueGoing.h"
#include "league/round/VeskLeaguePlayerOne.h"
#include "league/round/VeskLeagueResultPopup.h"
#include "league/round/VeskLeagueRewardPopup.h"
#include "league/season/VeskLeagueAfterApply.h"
#include "league/season/VeskLeagueBeforeApply.h"
#include "league/season/VeskLeagueEnd.h"

// Nothing refers to this object by name; its constructor does the work during static
// initialization. The file must therefore be linked in on its own account, since a linker may
// leave an unreferenced member of a static library out.
static const AtStart kLeague([] {
    registerFeatureScene<VeskLeagueScene>("VeskLeagueScene");
    registerLayoutClass<VeskLeagueGradeOne>("VeskLeagueGradeOne");
    registerLayoutClass<VeskLeagueHelpPopup>("VeskLeagueHelpPopup");
    registerLayoutClass<VeskLeagueStar>("VeskLeagueStar");
    registerLayoutClass<VeskLeagueFormationOne>("VeskLeagueFormationOne");
    registerLayoutClass<VeskLeagueFormationPopup>("VeskLeagueFormationPopup");
    registerLayoutClass<VeskLeagueRecordOne>("VeskLeagueRecordOne");
    registerLayoutClass<VeskLeagueRecordPopup>("VeskLeagueRecordPopup");
    registerLayoutClass<VeskLeagueWarResultPopup>("VeskLeagueWarResultPopup");
    registerLayoutClass<VeskLeagueHOF>("VeskLeagueHOF");
    registerLayoutClass<VeskLeagueHOFDetailOne>("VeskLeagueHOFDetailOne");
    // VeskLeagueHOF reads this popup as a plain Popup, so its code does not mention the concrete
    // class.
    registerLayoutClass<VeskLeagueHOFDetailPopup>("VeskLeagueHOFDetailPopup");
    // Adds nothing to Page, yet is registered under a name of its own like the others.
    registerLayoutClass<VeskLeagueHOFFirst>("VeskLeagueHOFFirst");
    registerLayoutClass<VeskLeagueChampionOne>("VeskLeagueChampionOne");
    registerLayoutClass<VeskLeagueChampionPopup>("VeskLeagueChampionPopup");
    registerLayoutClass<VeskLeagueGoing>("VeskLeagueGoing");
    registerLayoutClass<VeskLeaguePlayerOne>("VeskLeaguePlayerOne");
    // One class serves three layouts: VeskLeagueGoing adds "Up", "Down" or nothing to the layout's
    // name.
    registerLayoutClass<VeskLeagueResultPopup>("VeskLeagueResultPopup");
    registerLayoutClass<VeskLeagueRewardPopup>("VeskLeagueRewardPopup");
    registerLayoutClass<VeskLeagueAfterApply>("VeskLeagueAfterApply");
    registerLayoutClass<VeskLeagueBeforeApply>("VeskLeagueBeforeApply");
    registerLayoutClass<VeskLeagueEnd>("VeskLeagueEnd");
});
