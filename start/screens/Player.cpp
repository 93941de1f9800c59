/*
 * Registers shortcuts to the player's info screen, its tabs and popups, and to the notices of a
 * new title. The info ways push the scene directly and then press inside it, while the title ways
 * change the empire first and let the status update bring up the popups.
 */
#include "core/Openers.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "player/info/VeskInfoScene.h"
#include "practice/shared/Grants.h"
#include "start/screens/WaysIn.h"

namespace
{
void registerInInfo(const std::string& name, Presses presses)
{
    registerWayIn(name, [presses] {
        pushFeatureScene("VeskInfoScene");
        pressInTurn(presses);
    });
}

/// After so many taps on the popups that tell of a new title.
void registerNewTitle(const std::string& name, size_t taps)
{
    // The count decides which popup stays open: 0 taps leave the first one, 1 tap leads to the
    // second, 2 to the third.
    registerWayIn(name, [taps] {
        prepareEmpire([](Empire& empire) { grantTitle(empire, 14); });
        afterStatus([taps] { pressInTurn(Presses(taps, "mConfirmButton")); });
    });
}
} // namespace

static const AtStart kPlayerWays([] {
    registerLayoutOwner<VeskInfoScene>("ccb/VeskInfo");
    registerInInfo("VeskInfoScene", {});
    registerInInfo("VeskInfoMyInfoOptionPopup", {"onButtonOptionClicked"});
    registerInInfo("VeskInfoMyInfoResetPopup", {"onButtonDropoutClicked"});
    registerInInfo("VeskTitleSetPopup", {"onButtonTitleClicked"});
    registerInInfo("VeskTitleSetResultPopup", {"onButtonTitleClicked", "mButtonUse"});
    registerInInfo("VeskInfoRank", {"mTab3"});
    registerWayIn("VeskInfoDefense", [] {
        prepareEmpire([](Empire& empire) {
            // A missing list reads as null, which counts as empty, so an empire without reports is
            // left without a made-up first entry.
            if (Json::Value& reports = empire["C10100"]["report_list"]; !reports.empty())
                reports[0]["isRead"] = 0;
        });
        pushFeatureScene("VeskInfoScene", {.attacks = true});
    });
    registerWayIn("VeskTitleInfoPopup", [] { press(runningScene(), "VeskTitleIconSmall/mButton"); });
    registerNewTitle("VeskTitleGetNoticePopup", 0);
    registerNewTitle("VeskTitleGetContentPopup", 1);
    registerNewTitle("VeskTitleGetRewardPopup", 2);
});
