/*
 * Registers the ways to the league scene, its pages and its popups. addWay puts the league into a
 * wanted state in the practice galaxy, fetches the status so that the game learns of it, then
 * pushes the scene and presses on from there. A suffix after a hyphen tells apart ways that show
 * the same screen in different states.
 */
#include "practice/world/League.h"

#include "engine/scene/Director.h"
#include "league/VeskLeagueScene.h"
#include "start/ways/WaysIn.h"

namespace
{
/// The league in one of its states, with the player entered or not, and what is pressed there.
void addWay(const std::string& name, LeagueStatus status, bool entered, const std::vector<std::string>& presses = {})
{
    // Name, state and presses are captured by copy, since the way is opened long after this call
    // has returned.
    registerWayIn(name, [=] {
        prepareEmpire([=](Empire& empire) {
            // Entering comes before the skip, so the league moves on to its new state with the
            // player already in it.
            if (entered)
                enterLeague(empire);
            skipLeagueTo(empire, status);
        });
        // The scene is pushed only once the reply has come; pushed earlier, it would open on the
        // league's former state.
        afterStatus([=] {
            pushFeatureScene("VeskLeagueScene");
            pressInTurn(presses);
        });
    });
}
} // namespace

static const AtStart kWays([] {
    registerLayoutOwner<VeskLeagueScene>("ccb/VeskLeague");

    addWay("VeskLeagueScene", kLeagueApplications, false);
    addWay("VeskLeagueBeforeApply-late", kLeagueRounds, false);
    addWay("VeskLeagueHelpPopup", kLeagueApplications, false, {"onHelpButtonClicked"});
    addWay("VeskLeagueHelpPopup-reward", kLeagueApplications, true, {"onLeagueGradeButtonClicked"});
    addWay("VeskLeagueAfterApply", kLeagueApplications, true);
    addWay("VeskLeagueFormationPopup-own", kLeagueApplications, true, {"onButtonViewFormationClicked"});
    addWay("VeskLeagueEnd", kLeagueSeasonOver, false);
    addWay("VeskLeagueMarket", kLeagueApplications, false, {"mTabSubSupply"});
    addWay("VeskLeagueMarket-closed", kLeagueSeasonOver, false, {"mTabSubSupply"});
    addWay("VeskLeagueMarketRewardPopup", kLeagueApplications, false,
           {"mTabSubSupply", "VeskLeagueMarket/mTab1", "onItemBtnClicked", "Popup2Full/mButton0"});
    addWay("VeskLeagueHOF", kLeagueApplications, false, {"mTabSubFame"});
    registerWayIn("VeskLeagueHOFFirst", [] { // the practice galaxy always remembers a season
        openByName("VeskLeagueScene");
        // Waits for the page that the scene opens with, then turns the page directly. The cast to
        // a reference throws if another kind of scene is running.
        whenShown("VeskLeagueBeforeApply",
                  [] { dynamic_cast<FeatureScene&>(*runningScene()).showPage(VeskLeagueScene::kHOFFirst); });
    });
    addWay("VeskLeagueHOFDetailPopup", kLeagueApplications, false, {"mTabSubFame", "onDetailButtonClicked"});

    // An entered player meets a popup first during the rounds, so the ways below begin by
    // confirming it.
    const std::string assigned = "VeskActionPopup/mConfirmButton", attack = "VeskLeaguePlayerOne/mButtonAttack";
    addWay("VeskLeagueGoing", kLeagueRounds, true, {assigned});
    addWay("VeskLeagueRecordPopup", kLeagueRounds, true, {assigned, "VeskLeaguePlayerOne/mButtonRecord"});
    addWay("VeskLeagueFormationPopup", kLeagueRounds, true, {assigned, attack, "mSlot1/mDetailButton"});
    addWay("VeskLeagueWarResultPopup", kLeagueRounds, true,
           {assigned, attack, "mAttackButton", "mButtonWarStart", "mButtonSkip"});

    // In the rewards state the result popup comes up by itself: its own way needs no press, and
    // the ways behind it confirm it first.
    const std::string result = "VeskLeagueResultPopup/mConfirmButton";
    addWay("VeskLeagueResultPopup", kLeagueRewards, true);
    addWay("VeskLeagueRewardPopup", kLeagueRewards, true, {result});
    addWay("VeskLeagueGoing-over", kLeagueRewards, true, {result, "onRewardButtonClicked"});
    addWay("VeskLeagueChampionPopup", kLeagueRewards, true, {result, "onRewardButtonClicked", "mWinnerButton"});
});
