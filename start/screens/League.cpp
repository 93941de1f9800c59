/*
 * Registers the ways to the league screens. addWay brings the empire's league to a given state,
 * waits for the status, opens the scene and presses on. addResultWay starts from one of those
 * ways, writes a result into the store and lays a result layout over it. The same screen can thus
 * be reached in different states, with or without the player entered.
 */
#include "practice/world/League.h"

#include "core/Popups.h"
#include "core/StoreWriting.h"
#include "core/VeskModalLayer.h"
#include "engine/layouts/Layout.h"
#include "league/VeskLeagueScene.h"
#include "start/screens/WaysIn.h"

namespace
{
/// The league in one of its states, with the player entered or not, and what is pressed there.
void addWay(const std::string& name, LeagueStatus status, bool entered, const Presses& presses = {})
{
    // Everything is captured by value, because the name, the state and the presses are used when
    // the way is taken and not when it is registered.
    registerWayIn(name, [=] {
        prepareEmpire([=](Empire& empire) {
            // The entry comes before the skip, so the league moves on with the player in it. The
            // other way round, the player would enter a league that has already reached the later
            // state.
            if (entered)
                enterLeague(empire);
            skipLeagueTo(empire, status);
        });
        // The scene is pushed after the status has come, so that it opens with the state just
        // prepared.
        afterStatus([=] {
            pushFeatureScene("VeskLeagueScene");
            pressInTurn(presses);
        });
    });
}

/// The end of a round that went better than one without an attack does.
void addResultWay(const std::string& name, const std::string& layout, int rank, int band, int move)
{
    registerWayIn(name, [=] {
        // The name is looked up when the way is taken, so it does not matter that
        // VeskLeagueAfterApply is registered further down or elsewhere.
        openByName("VeskLeagueAfterApply");
        whenShown("VeskLeagueAfterApply", [=] {
            // The three values must be stored before the layout is read, since the popup is built
            // in that call.
            putStore("C06010.step", rank);
            putStore("C06010.step2", band);
            putStore("C06010.step6", move);
            popups().addModalPopup(readLayout<VeskModalLayer>(layout));
        });
    });
}
} // namespace

static const AtStart kLeagueWays([] {
    registerLayoutOwner<VeskLeagueScene>("ccb/VeskLeague");

    addWay("VeskLeagueScene", kLeagueApplications, false);
    // The rounds have begun without the player, where the way above still finds applications open.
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
    registerWayIn("VeskLeagueHOFFirst", [] {
        // The past seasons are removed first; the way opened next then prepares its own state on
        // top of that.
        prepareEmpire(forgetPastSeasons);
        openByName("VeskLeagueHOF");
    });
    addWay("VeskLeagueHOFDetailPopup", kLeagueApplications, false, {"mTabSubFame", "onDetailButtonClicked"});

    // A player who has entered meets this popup when the rounds begin, so it is confirmed before
    // the other presses of these ways.
    const std::string assigned = "VeskActionPopup/mConfirmButton", attack = "VeskLeaguePlayerOne/mButtonAttack";
    addWay("VeskLeagueGoing", kLeagueRounds, true, {assigned});
    addWay("VeskLeagueRecordPopup", kLeagueRounds, true, {assigned, "VeskLeaguePlayerOne/mButtonRecord"});
    addWay("VeskLeagueFormationPopup", kLeagueRounds, true, {assigned, attack, "mSlot2/mDetailButton"});
    addWay("VeskLeagueWarResultPopup", kLeagueRounds, true,
           {assigned, attack, "mAttackButton", "mButtonWarStart", "mButtonSkip"});

    const std::string result = "VeskLeagueResultPopup/mConfirmButton";
    addWay("VeskLeagueResultPopup", kLeagueRewards, true);
    addResultWay("VeskLeagueResultPopupUp", "ccb/VeskLeagueResultPopupUp", 1, 1, 1);
    // The move of 0 goes with an unchanged place, against the 1 given for the way up.
    addResultWay("VeskLeagueResultPopup-stay", "ccb/VeskLeagueResultPopup", 4, 4, 0);
    addWay("VeskLeagueRewardPopup", kLeagueRewards, true, {result});
    addWay("VeskLeagueGoing-over", kLeagueRewards, true, {result, "onRewardButtonClicked"});
    // The presses build on each other: confirm the result, take the reward, then open the winner.
    // Stopping one press earlier gives the way above.
    addWay("VeskLeagueChampionPopup", kLeagueRewards, true, {result, "onRewardButtonClicked", "mWinnerButton"});
});
