/*
 * Runs scripted deeds and puts into words what the game does wrong afterwards: news told twice,
 * old figures still on show, an interrupted order that comes back uninvited. faultsOf() takes a
 * list of deeds and a trial, one of the member functions, and runs it for each deed in a copy of
 * the process. A trial opens the deed's way in, spoils or changes an answer of the server, plays
 * the taps and returns its findings; an empty string means no fault. The hub is entered before the
 * copies are made, as they begin from wherever the test stands.
 */
#include "break/map/VeskBreakMap.h"
#include "core/Features.h"
#include "core/Format.h"
#include "core/Tags.h"
#include "data/Terms.h"
#include "engine/services/Log.h"
#include "hub/VeskMainTop.h"
#include "tests/support/Fork.h"
#include "tests/whole/Evening.h"

#include <span>

namespace
{
// These have to stay above kOrders: objects of one file are set up in the order of their
// definition, and kOrders copies both while it is set up.
const std::string yes = "Popup2Full/mButton0", part = "VeskTronPartsOne/onPartsButtonClicked";

/// A way in, the taps of a deed there and the request that they send.
struct Deed {
    const char* way;
    // Tapped in this order. It may be empty where the way in does the deed itself, but not for
    // faultsAfterShop(), which looks for the last one again after the shop.
    std::vector<std::string> taps;
    const char* request;
    // Must not be null, and neither must `tells`: the trials read the first character to see
    // whether there is anything to check.
    const char* fetches = ""; // what its screen is drawn from
    const char* tells = "";   // when its answer was lost, in place of "try again"
};

/// Each deed begins from the same hub, in a copy of the process.
class DeedsTest : public Evening
{
public:
    static constexpr int kWon = 100, kLost = 101;

    /// The first reply to this request tells a level, a hero's level and a title. A break's battles end like this.
    void bringNewsWith(const std::string& request, int battleResult = kLost)
    {
        // Called for each reply to the request. The battle's result is set before the news is
        // looked at, so later battles of a run get it as well, while the news goes out with the
        // first reply alone.
        server.change(request, [=, this](Json::Value& body) {
            if (request == "A07803")
                body["data"]["result"]["result"] = battleResult;
            if (std::exchange(mNewsSent, true))
                return;
            body["info"]["level_up"]["cur"] = 36;
            body["info"]["hero_level"] = json(R"([{"cur": "5", "image": "412", "grade": "4"}])");
            body["info"]["title_up"] = json(R"(["305"])");
        });
    }

    /// "=Name" is typed into the field on top.
    void play(const std::vector<std::string>& taps)
    {
        // Names must not be empty, since the first character decides. "=Vantor" types "Vantor"
        // into the last text field found, after a second in which its popup can arrive.
        for (const std::string& name : taps) {
            if (name.front() != '=') {
                reachAndTap(name);
                continue;
            }
            wait(1);
            all<TextField>().back()->startEditing();
            type(name.substr(1));
        }
    }

    /// Reads all that follows, and closes what the deed has left open. The screen behind is fetched once that is told.
    std::string faultsOfNews(const Deed& deed)
    {
        bringNewsWith(deed.request); // some ways in do the deed themselves
        open(deed.way);
        play(deed.taps);
        // Stops as soon as the first news popup is up, or after 60 steps. For a deed without
        // `fetches` the loop is skipped, as there is no early request to look for.
        for (int step = 0; step < 60 && *deed.fetches && !shown("VeskLevelupColonyPopup"); ++step)
            goOn();
        // Asked while the news is still on show: a request for the screen's data by now is too
        // early. The call also empties the list of requests, so `since` below holds only what came
        // after this point.
        const bool isEarly = *deed.fetches && hasFetched(deed);
        const std::string faults = faultsOfNews();
        const Requests since = server.newRequests();
        const bool isLacking = *deed.fetches && std::ranges::count(since, deed.fetches) == 0;
        return faults + (isEarly ? "fetches before the news; " : "") +
               (isLacking ? "still shows what was before; " : "");
    }

    /// What the screen is drawn from has been asked for since the order was given.
    bool hasFetched(const Deed& deed)
    {
        // What was asked before the order doesn't count. With A16000, A16012 and an order A16012
        // the answer is no; a second A16000 behind them makes it yes. An order that isn't in the
        // list gives no, too. Each call uses the list up, so ask once for each order.
        const Requests asked = server.newRequests();
        const auto ordered = std::ranges::find(asked, deed.request);
        return !*deed.fetches || std::find(ordered, asked.end(), deed.fetches) != asked.end();
    }

    // Reads on until all has been told, then checks that each popup came exactly once and that the
    // server brought its news exactly once. "told 2 of 1" in the result means one piece of news
    // shown twice.
    std::string faultsOfNews()
    {
        for (int step = 0, calm = 0; step < 150 && calm < 4; ++step) {
            // One free moment isn't enough, because the next popup may be about to open. Four free
            // steps in a row end the loop, and a single busy one starts the count again; 150 steps
            // are the limit.
            const bool free = topmost() == runningScene() && whyDeaf().empty() && !shown("VeskWarProcess");
            calm = free ? calm + 1 : 0;
            goOn();
        }
        std::string faults = whyDeaf() + news.covered;
        for (const auto& [popup, count] : news.told)
            if (count != 1 || news.brought[popup] != 1)
                faults += format("%s told %d of %d; ", popup.c_str(), count, news.brought[popup]);
        return faults;
    }

    // The ASSERT ends this function alone, so a trial goes on after it; faultsOf() still learns of
    // the failure through HasFailure().
    void leaveShop()
    {
        ASSERT_TRUE(waitUntil([] { return offers().inShop; }));
        settle();
        for (int presses = 0; presses < 3 && offers().inShop; ++presses) { // it opens on a page within its tab
            back();
            settle();
        }
        EXPECT_FALSE(offers().inShop);
        wait(1);
    }

    /// The shop once more, of one's own accord.
    bool opensNothing()
    {
        // An order that was kept for the return from the shop would open its popup now.
        features::pushShop(0);
        leaveShop();
        return !popups().hasPopup();
    }

    /// The order finds the treasury empty, and the offer leads to the shop.
    void goShopFor(const Deed& order)
    {
        // 108 is the refusal that brings the offer of the shop. It is set before the way in is
        // opened and stays in force, so the order can be refused a second time later on.
        server.refuse(order.request, "108");
        open(order.way);
        play(order.taps);
        tap("Popup2Full/mButton0");
    }

    /// The order comes back after the shop that its own shortage has led to, and after no other.
    std::string faultsAfterShop(const Deed& order)
    {
        const std::string& button = order.taps.back();
        goShopFor(order);
        leaveShop();
        // Being visible is not enough: a button that something covers can't be used to give the
        // order again.
        if (!shown(button) || !whyUntouchable(find(button)).empty())
            return "not back; ";
        tap(button);
        // The order is refused once more, and this time the offer is declined. With that nothing
        // is left to come back, which the later visit to the shop has to confirm.
        tap("Popup2Full/mButton1");
        for (int presses = 0; presses < 4 && popups().hasPopup(); ++presses) {
            back();
            settle();
        }
        return opensNothing() ? "" : "back after a later visit; ";
    }

    /// The galaxy does what was ordered, and the answer gets lost: the same order again would be paid again.
    std::string faultsAfterALostAnswer(const Deed& order)
    {
        return faultsOfFetching(order, [&] { server.fail(order.request); });
    }

    /// The order is lost on its way to the galaxy: nothing was done.
    std::string faultsAfterALostOrder(const Deed& order)
    {
        open(order.way);
        // Set after the way in is open. Five seconds later the order still has no answer, and a
        // message about gains would tell of something the server hasn't done.
        server.hang(order.request);
        play(order.taps);
        wait(5);
        return says(term("msg_gains_unheard")) ? "tells of what wasn't done" : "";
    }

    /// The order's subject is gone: another device was faster.
    std::string faultsAfterAnotherDevice(const Deed& order)
    {
        return faultsOfFetching(order, [&] { server.refuse(order.request, "101"); });
    }

    /// The line is bad for some seconds: from the order's answer on, from what follows it on, though the status page
    /// may answer, or for that answer alone, which may also come damaged.
    enum Moment { kFromOrder, kFromNext, kFromNextButStatus, kNextAlone, kNextDamaged };

    // The moment is a template parameter and not an argument, so that each of them has the
    // signature that faultsOf() takes for a trial.
    template <Moment moment> std::string faultsAfterABadMoment(const Deed& order)
    {
        open(order.way);
        // `ordered`: the order was sent. `bad`: the trouble has begun. `isOver`: the line is good
        // again. `isFetched`: the screen's data was answered properly after the order. The
        // callback below changes them by reference, so it has to be taken from the server before
        // they go out of scope.
        bool ordered = false, bad = false, isOver = false, isFetched = false;
        server.everyAnswer = [&](const PracticeRequest& request, HttpResponse& response) {
            // The status page stays reachable in this case, and its requests change none of the
            // flags.
            if (moment == kFromNextButStatus && request.id == "A00000")
                return;
            ordered |= request.id == order.request;
            // `isFirst` has to be read before `bad` is updated. Take kNextAlone with A03000 and
            // A02110: the order passes, the first A02110 sets `bad` and is lost, the second finds
            // `bad` set and counts as fetched. With kFromNext the second would be lost as well,
            // until `isOver`.
            const bool fetches = ordered && request.id == order.fetches, isFirst = !bad;
            bad |= moment == kFromOrder ? ordered : fetches;
            // The comparison relies on the enum's order: the two moments that spoil a single
            // answer have to stay behind those that last.
            if (!bad || isOver || (!isFirst && moment >= kNextAlone))
                isFetched |= fetches;
            else if (moment == kNextDamaged)
                response.body = "{";
            else
                response = {.error = "Couldn't resolve host name"};
        };
        // Takes the flag by reference, because the server's callback changes it during goOn().
        // With a copy the loop couldn't end early.
        const auto readOn = [&](const bool& end) {
            for (int step = 0; step < 20 && !end; ++step)
                goOn();
        };
        server.answerStatusPage();
        play(order.taps);
        readOn(bad);
        wait(3);
        // Closing one dialog may bring up a second, so each gets three seconds to do so.
        for (int dialogs = 0; dialogs < 2 && shown("Popup1Full"); ++dialogs) {
            tap("Popup1Full/mButton0");
            wait(3);
        }
        // From here on every answer passes. The game gets a minute to ask again by itself, and
        // after that some more steps in case a popup is still in the way.
        isOver = true;
        wait(60);
        readOn(isFetched);
        server.everyAnswer = {};
        // Back on the bare hub, the deed's screen is gone, so it can't show old figures either.
        const bool hasLeft = topmost() == runningScene() && runningScene()->tag() == tags::kHub;
        // `bad` stays false when the order's own answer has told all.
        return isFetched || hasLeft || !bad ? "" : "still shows what was before";
    }

    // The answer is spoilt only after the way in is open, so what that screen asks for on its way
    // is answered as usual. Then the screen has to fetch its data again, say what `tells` names
    // and take touches.
    std::string faultsOfFetching(const Deed& order, const std::function<void()>& spoil)
    {
        open(order.way);
        spoil();
        play(order.taps);
        wait(3);
        // True at once for a deed without `tells`. It is asked both before and after the dialog is
        // closed, since the message may stand in that dialog or in what follows it.
        const auto isTold = [&] { return !*order.tells || says(term(order.tells)); };
        bool told = isTold();
        if (shown("Popup1Full")) // or the planet has been left, since it is sold
            tap("Popup1Full/mButton0");
        settle();
        told = told || isTold();
        return (hasFetched(order) ? "" : "still shows what was before; ") + std::string(told ? "" : "says nothing; ") +
               whyDeaf();
    }

    /// The claim's result says the same whether or not its answer has come.
    std::string faultsOfTelling(const Deed& claim)
    {
        // Runs the claim in a copy of its own and collects the text of all visible labels of the
        // topmost node. The two runs, with and without the answer, have to give the same text.
        const auto toldWhen = [&](bool isLost) {
            return inACopy([&] {
                // Set before the way in is opened, because claims without taps are made by the way
                // in itself.
                if (isLost)
                    server.fail(claim.request);
                open(claim.way);
                play(claim.taps);
                wait(3);
                std::string told;
                for (const Label* label : allOf<Label>(topmost()))
                    if (label->isShown())
                        told += label->text() + " ";
                // A failure in the copy gives an empty text. The comparison below then reports a
                // fault, even if both runs have failed alike.
                return HasFailure() ? "" : told;
            });
        };
        const std::string told = toldWhen(false), toldLate = toldWhen(true);
        return !told.empty() && told == toldLate ? "" : "tells \"" + toldLate + "\" in place of \"" + told + "\"";
    }

    // Leaves the shop by its home button instead of going back. That gives the order up: neither
    // the hub nor a later visit to the shop may bring it back.
    std::string faultsAfterGoingHome(const Deed& order)
    {
        goShopFor(order);
        tap("mHome");
        const bool free = !offers().inShop && !popups().hasPopup();
        return free && opensNothing() ? "" : "back over the hub; ";
    }

    /// A line for each deed that goes wrong.
    std::string faultsOf(std::span<const Deed> deeds, std::string (DeedsTest::*trial)(const Deed&))
    {
        // Collects the faults of all deeds instead of stopping at the first, so one run names
        // every deed that goes wrong.
        std::string all;
        for (const Deed& deed : deeds) {
            const std::string faults = inACopy([&] {
                const std::string found = (this->*trial)(deed);
                std::fflush(stdout); // what a failed tap has told
                // A failed check inside the copy stays in that process, so it has to travel back
                // as part of the text.
                return found + (HasFailure() ? "a tap failed" : "");
            });
            if (!faults.empty())
                all += std::string(deed.way) + " " + deed.request + ": " + faults + "\n";
        }
        return all;
    }

private:
    // Changed in the copy in which a deed is played, so the next deed starts with false again.
    bool mNewsSent = false;
};
} // namespace

TEST_F(DeedsTest, NewsIsToldOnceWhateverTheScreenFetchesNext)
{
    // The fourth entry is given where the screen must also be fetched anew, and only after the
    // news. Without it just the telling is checked.
    const Deed deeds[] = {
        {"VeskExter2Popup", {yes}, "A16110"},
        {"VeskExter3Popup", {"Popup3Full/mButton0"}, "A16112"},
        {"VeskExterOwn", {"VeskExterOne/mExterOneButton", yes}, "A16113", "A16100"},
        {"VeskTronParts", {part, "Popup3Full/mButton1", "Popup3Full/mButton0"}, "A16105", "A16103"},
        {"VeskTronManage", {"mButtonDisassemble", yes}, "A16101"},
        {"VeskAResearchInfoPopup", {"mButtonTechResearch"}, "A04103", "A04101"},
        {"VeskHResearchShipPopup", {"mUpgradeButton0", "mUpgradeGroupButton", yes}, "A04309", "A04301"},
        {"VeskHResearchConstructBuilt", {"mStep10/mButtonHResearch"}, "A04303", "A04301"},
        {"VeskSystemInfoPopup", {"mActivateButton"}, "A13006"},
        {"VeskMarketMyItemPopup", {"VeskMarketMyItemPopup/mButtonConfirm"}, "A14010", "A14000"},
        {"VeskFleetAlertPopup", {"VeskFleetAlertPopup/mButtonConfirm"}, "A05010", "A05100"},
        {"VeskTronOwn", {"onButtonTronUnlockClicked", yes}, "A16115"},
        {"VeskTronMakeResultPopup", {}, "A16104"},
        {"VeskPlanetInterior", {"onDestroyClicked", yes}, "A03600"},
        {"VeskWarRewardPopup", {}, "A07020"},
        {"VeskHeroSkillPopup2", {"VeskHeroSkillPopup2/mButton0"}, "A16012"},
        {"VeskHeroAbilityPopup", {"VeskHeroAbilityPopup/mButton0"}, "A16009"},
        {"VeskHeroLeaderPopup", {"VeskHeroLeaderPopup/mButton0"}, "A16066"},
        {"VeskMissionExtOne", {"mGetReward"}, "A08100"},
        {"VeskDailyTabPopup", {"mTitleButton1", "9/mReceiveButton"}, "A12910"},
        {"VeskVSEventReward", {"mGetReward"}, "A02323"},
        {"VeskConquerMarket", {"ExchangeCell/onItemBtnClicked", yes}, "A07708"},
        {"VeskMissionInfoPopup", {"=Vantor", "mSponsorBtn"}, "A12931"},
        {"VeskFriendPopupGiftPopup", {"mButtonConfirm"}, "A16005"},
        {"VeskMailBoxScene", {"mButtonReceiveAll"}, "A11410"},
        {"VeskFriendPopupGameRequestAdd", {"mRequestScroll/mBtnL"}, "A16033"},
        {"VeskColonizePopup", {"VeskColonizePopup/mButton0"}, "A03400"},
        {"VeskBreakStageInfoPopup", {"mSkipButton"}, "A07806", "A07801"},
        {"VeskBreakStageInfoPopup",
         {"onAttackButtonClicked", "VeskWarSituationRoom/onButtonWarStartClicked"},
         "A07803"},
    };
    constexpr int kConquestMedal = 107;
    // Done before the hub is entered and the copies are made, so every deed starts with these
    // items.
    changeEmpire([](Empire& empire) { empire.addItem(kConquestMedal, 1000); });
    enterHub();
    EXPECT_EQ(faultsOf(deeds, &DeedsTest::faultsOfNews), "");
}

TEST_F(DeedsTest, NewsOfARunIsToldWhenItIsGivenUp)
{
    open("VeskBreakMap");
    tap(findNamed(all<VeskBreakStage>().at(1), "mStageButton")); // has two battles
    // The first battle has to be won, or the run would end there and there would be nothing to
    // give up. The news comes with its reply.
    bringNewsWith("A07803", kWon);
    play({"onAttackButtonClicked", "VeskWarSituationRoom/onButtonWarStartClicked"});
    // The refusal below is meant for the second battle, so the first must have had its answer by
    // now.
    ASSERT_EQ(server.count("A07803"), 1);
    server.refuse("A07803", "101");
    for (int step = 0; step < 60 && !shown("Popup1Full"); ++step)
        goOn();
    tap("Popup1Full/mButton0");
    // The first button of the dialog has closed the refusal; this one gives the run up. What the
    // first battle brought must then be told once, and the map must be on show again.
    tap("Popup2Full/mButton1");
    EXPECT_EQ(faultsOfNews(), "");
    EXPECT_TRUE(shown("VeskBreakMap"));
}

TEST_F(DeedsTest, OnlyWhatAShortageHasInterruptedIsBackAfterTheShop)
{
    // No `fetches` here: both trials ask whether the order's screen returns, not what it is drawn
    // from.
    const Deed orders[] = {
        {"VeskBuildingInfoPopup", {"VeskBuildingInfoPopup/mButton0"}, "A03000"},
        {"VeskColonizePopup", {"VeskColonizePopup/mButton0"}, "A03400"},
        {"VeskGResearchInfoPopup", {"mButtonResearch"}, "A04200"},
        {"VeskAResearchInfoPopup", {"mButtonTechResearch"}, "A04103"},
        {"VeskSResearchInfoPopup", {"mButtonTechResearch"}, "A04103"},
        {"VeskHResearchConstructInfoPopup", {"mButtonConstruct"}, "A04302"},
        {"VeskHResearchInfoPopup", {"onButtonResearchClicked"}, "A04304"},
        {"VeskFleetProductionPopup", {"mButtonShipProductionConfirm"}, "A05700"},
        {"VeskHeroScene", {"onButtonUnlockHeroClicked", "Popup2Full/mButton0"}, "A16014"},
        {"VeskTronOwn", {"onButtonTronUnlockClicked", "Popup2Full/mButton0"}, "A16115"},
    };
    enterHub();
    // The orders go through both trials, leaving the shop by going back and by its home button,
    // and the faults of the two are shown together.
    EXPECT_EQ(faultsOf(orders, &DeedsTest::faultsAfterShop) + faultsOf(orders, &DeedsTest::faultsAfterGoingHome), "");
}

/// With what their screens are drawn from.
const Deed kOrders[] = {
    {"VeskBuildingInfoPopup", {"VeskBuildingInfoPopup/mButton0"}, "A03000", "A02110"},
    {"VeskColonizePopup", {"VeskColonizePopup/mButton0"}, "A03400", "A02100"},
    {"VeskGResearchInfoPopup", {"mButtonResearch"}, "A04200", "A04100"},
    {"VeskFleetProductionPopup", {"mButtonShipProductionConfirm"}, "A05700", "A05100"},
    {"VeskFleetModifyPopup", {"mButtonModifyConfirm"}, "A05940", "A05100"},
    {"VeskFleetAlertPopup", {"VeskFleetAlertPopup/mButtonConfirm"}, "A05010", "A05100"},
    {"VeskPlanetInterior", {"onDestroyClicked", yes}, "A03600", "A02100"},
    {"VeskExpeditionPrepare",
     {"mHeroButton0", "VeskHeroSelect/mScrollView/mHeroButton", "mGoButton", yes},
     "A02202",
     "A02201"},
    {"VeskAResearchInfoPopup", {"mButtonTechResearch"}, "A04103", "A04101"},
    {"VeskHResearchShipPopup", {"mUpgradeButton0", "mUpgradeGroupButton", yes}, "A04309", "A04301"},
    {"VeskSystemModule", {"mAnalysisButton", yes}, "A13002", "A13001"},
    {"VeskHeroSkillPopup2", {"VeskHeroSkillPopup2/mButton0"}, "A16012", "A16000"},
    {"VeskHeroExpTrainPopup", {"onLevelUpButtonClicked1", "onTrainButtonClicked"}, "A16069", "A16000"},
    {"VeskHeroAbilityPopup", {"VeskHeroAbilityPopup/mButton0"}, "A16009", "A16000"},
    {"VeskHeroLeaderPopup", {"VeskHeroLeaderPopup/mButton0"}, "A16066", "A16000"},
    {"VeskHeroStatProgramPopup", {"VeskHeroStatProgramPopup/mApplyButton", yes}, "A16016", "A16000"},
    {"VeskHeroInitiatePopup",
     {"VeskHeroInitiatePopup/mHeroButton", "VeskHeroSelect/mScrollView/mHeroButton", "VeskHeroInitiatePopup/mButton0",
      yes},
     "A16118",
     "A16000"},
    {"VeskHeroRecruitSpecial", {"onCrystalButton10Clicked", yes}, "A16063", "A16000"},
    {"VeskTronSelect", {"VeskTronSelect/mTronButton", "VeskTronSelect/mCloseButton"}, "A16102", "A16000"},
    {"VeskExter2Popup", {yes}, "A16110", "A16100"},
    {"VeskExterOwn", {"VeskExterOne/mExterOneButton", yes}, "A16113", "A16100"},
    {"VeskHeroScene", {"onButtonUnlockHeroClicked", yes}, "A16014", "A16000"},
    {"VeskHeroNew", {"mButtonHeroHire", yes}, "A16001", "A16000"},
    {"VeskHeroWaiting", {"mRefuseButton", yes}, "A16062", "A16000", "msg_gains_unheard"},
    {"VeskExpeditionPrepare-returned",
     {"onEndButtonClicked", "Popup3Full/mButton0"},
     "A02203",
     "A02201",
     "msg_gains_unheard"},
    {"VeskWarResultSelectPopup", {"mCardBtn2"}, "A17003", "A01200", "msg_card_unheard"},
    {"VeskRewardType2Popup", {"mCardBtn0"}, "A02308", "A02304", "msg_gains_unheard"},
    {"VeskTronMake", {part, part, part, "mMakeButton", yes}, "A16104", "A16103", "msg_gains_unheard"},
    {"VeskMarketMyItemPopup", {"VeskMarketMyItemPopup/mButtonConfirm"}, "A14010", "A14000", "msg_gains_unheard"},
    {"VeskPlanetInterior", {"mAssignHero", "VeskHeroSelect/mScrollView/mHeroButton"}, "A16004", "A02110"},
    {"VeskFleetDesign-new",
     {"VeskFleetDesign/mSlotWeapon", "VeskFleetEquipCell/onBackButtonClicked", "VeskFleetDesign/mButtonMiniAddFleet"},
     "A05000",
     "A05100"},
    {"VeskMarketShopDetailPopup", {"VeskMarketShopDetailPopup/mButtonConfirm"}, "A12851", "A01200"},
    {"VeskMarketLDShopTrain", {"onExchange0Clicked", yes}, "A12864", "A12860"},
    {"VeskConquerMarket", {"ExchangeCell/onItemBtnClicked", yes}, "A07708", "A07707"},
    {"VeskConquerScene", {"mStartButton"}, "A07701", "A07700"},
    {"VeskLeagueScene", {"onApplyButtonClicked", yes}, "A06003", "A06002"},
    {"VeskBreakStageInfoPopup", {"mSkipButton"}, "A07806", "A07801", "msg_gains_unheard"},
    {"VeskWarSituationRoom", {"onBooster0Clicked", yes}, "A14010", "A01200"},
    {"VeskWarSituationRoom-race", {"VeskWarSituationRoom/onButtonWarStartClicked"}, "A07100", "A07010"},
    {"VeskWarEnemyInfoPopup",
     {"VeskWarEnemyInfoPopup/mButton0", "VeskWarSituationRoom/onButtonWarStartClicked"},
     "A17002",
     "A17000",
     "msg_battle_unheard"},
    {"VeskNpcRaid", {"mButtonHelp", yes}, "A16045", "A16040"},
    {"VeskNpcRaid", {"mButtonGiveup", yes}, "A16044", "A16040"},
    {"VeskBreakMap", {"mRewardButton"}, "A07805", "A07801"},
    {"VeskConquerRewardSelectPopup", {"mButtonNext", yes}, "A07704", "A07700"},
    {"VeskConquerMain", {"onRefreshButtonClicked", yes}, "A07706", "A07700"},
    {"VeskPlanetColonize", {"onPlanetRefresh", yes}, "A02200", "A02100"},
    {"VeskHeroOwn_reserve", {"VeskHeroOneSmall/mActivateButton"}, "A16019", "A16000"},
    {"VeskFleetInfo", {"mButtonMiniAddHero", "VeskHeroSelect/mScrollView/mHeroButton", yes}, "A16004", "A05100"},
    {"VeskFriendPopup", {"onBtnDeleteClicked", yes}, "A16037", "A16031"},
    {"VeskFriendPopupGiftProgressPopup", {}, "A16005", "A16031"},
    {"VeskFriendPopupGameRequestAdd", {"mRequestScroll/mBtnL"}, "A16033", "A16036"},
    {"VeskMailBoxScene", {"mButtonReceiveAll"}, "A11410", "A11400"},
    {"VeskReadMessagePopup", {"VeskReadMessagePopup/mButton2"}, "A11420", "A11400"},
    {"VeskVSEventPopup", {"mSideJoinButton1", yes}, "A02321", "A02320"},
    {"VeskMissionInfoPopup", {"=Vantor", "mSponsorBtn"}, "A12931", "A08000"},
    {"VeskPlanetInspectPopup", {"mButtonOK"}, "A03700", "A02110", "msg_gains_unheard"},
    {"VeskTronManage", {"mButtonDisassemble", yes}, "A16101", "A16100", "msg_gains_unheard"},
    {"VeskConquerMain", {"onAbandonButtonClicked", yes}, "A07705", "A07700", "msg_gains_unheard"},
    {"VeskWarMain", {"mTabHonorShop", "onBuyBtnClicked", "mButtonConfirm"}, "A12840", "A01200", "msg_gains_unheard"},
};

/// An order, and the same again, would be paid twice by who still sees what was before.
class LostAnswersTest : public DeedsTest, public testing::WithParamInterface<std::string (DeedsTest::*)(const Deed&)>
{
};

// The parameter is the trial itself, so all of kOrders is played anew for each kind of trouble.
// `tells` matters in the trial of the lost answer alone; the bad moments look at the fetching.
TEST_P(LostAnswersTest, HideNothingThatAnOrderHasChanged)
{
    constexpr int kConquestMedal = 107;
    changeEmpire([](Empire& empire) { empire.addItem(kConquestMedal, 1000); });
    enterHub();
    EXPECT_EQ(faultsOf(kOrders, GetParam()), "");
}

// A trial added here has to work with every entry of kOrders. The bad moments need `fetches` to be
// filled, for without it they would have no answer to wait for.
INSTANTIATE_TEST_SUITE_P(Moments, LostAnswersTest,
                         testing::Values(&DeedsTest::faultsAfterALostAnswer,
                                         &DeedsTest::faultsAfterABadMoment<DeedsTest::kFromOrder>,
                                         &DeedsTest::faultsAfterABadMoment<DeedsTest::kFromNext>,
                                         &DeedsTest::faultsAfterABadMoment<DeedsTest::kFromNextButStatus>,
                                         &DeedsTest::faultsAfterABadMoment<DeedsTest::kNextAlone>,
                                         &DeedsTest::faultsAfterABadMoment<DeedsTest::kNextDamaged>,
                                         &DeedsTest::faultsAfterALostOrder));

TEST_F(DeedsTest, AnOrderForWhatIsGoneShowsWhatIsLeft)
{
    // The orders are refused with 101 as if their subject were gone. None has a `tells`, so the
    // screen has to fetch what is left and take touches again.
    const Deed orders[] = {
        {"VeskHeroExpTrainPopup", {"onLevelUpButtonClicked1", "onTrainButtonClicked"}, "A16069", "A16000"},
        {"VeskHeroRecruitSpecial", {"onCrystalButton10Clicked", yes}, "A16063", "A16000"},
        {"VeskTronSelect", {"VeskTronSelect/mTronButton", "VeskTronSelect/mCloseButton"}, "A16102", "A16000"},
        {"VeskExter2Popup", {yes}, "A16110", "A16100"},
        {"VeskHeroNew", {"mButtonHeroHire", yes}, "A16001", "A16000"},
        {"VeskVSEventReward", {"mGetReward"}, "A02323", "A02320"},
        {"VeskDailyTabPopup", {"mTitleButton1", "9/mReceiveButton"}, "A12910", "A01200"},
    };
    enterHub();
    EXPECT_EQ(faultsOf(orders, &DeedsTest::faultsAfterAnotherDevice), "");
}

TEST_F(DeedsTest, AClaimWhoseAnswerWasLostIsToldAllTheSame)
{
    // The way, the taps and the request are all that faultsOfTelling() reads. An empty list of
    // taps stands for a claim that is made as soon as the way in opens.
    const Deed claims[] = {
        {"VeskInfoReceiveDesignPopup", {}, "A11410"},
        {"VeskDailyTabPopup", {"mTitleButton1", "9/mReceiveButton"}, "A12910"},
        {"VeskDailyBonusExtPopup", {"mReceiveButton"}, "A12910"},
        {"VeskMissionExtOne", {"mGetReward"}, "A08100"},
        {"VeskMissionInfoPopup", {"=Vantor", "mSponsorBtn"}, "A12931"},
        {"VeskTutorialMissionInfoPopup", {"onButton0Clicked"}, "A08100"},
        {"VeskBuildingInfoPopup", {"VeskBuildingInfoPopup/mButton0"}, "A03000"},
        {"VeskAResearchInfoPopup", {"mButtonTechResearch"}, "A04103"},
        {"VeskGResearchInfoPopup", {"mButtonResearch"}, "A04200"},
        {"VeskHResearchConstructBuilt", {"mStep10/mButtonHResearch"}, "A04303"},
        {"VeskHResearchEnded", {"mGetButton"}, "A04306"},
        {"VeskHResearchDevelop", {yes}, "A04308"},
        {"VeskHResearchShipPopup", {"mUpgradeButton0", "mUpgradeGroupButton", yes}, "A04309"},
        {"VeskHResearchResetPopup", {"VeskHResearchResetPopup/onButton0Clicked"}, "A04311"},
        {"VeskExpedition", {"mTabNew", "onColonizeClicked", "VeskColonizePopup/mButton0"}, "A03400"},
        {"VeskFleetProductionPopup", {"mButtonShipProductionConfirm"}, "A05700"},
        {"VeskWarSituationRoomMakeAllPopup", {"mButtonShipProductionConfirm"}, "A05710"},
        {"VeskVSEventReward", {"mGetReward"}, "A02323"},
        {"VersusResult", {"mConfirmButton"}, "A02324"},
        {"VeskLeagueResultPopup", {}, "A06010"},
        {"VeskLeagueRewardPopup", {}, "A06010"},
        {"VeskTitleSetPopup", {"mButtonUse"}, "A18002"},
        {"VeskFriendPopupGiftPopup", {"mButtonConfirm"}, "A16005"},
        {"VeskHeroRecruitSpecial", {"onCrystalButton1Clicked", yes}, "A16002"},
        {"VeskRegisterCodePopup", {"=WELCOME", "onButtonEnterClicked"}, "A02303"},
        {"VeskHeroDetailInvitePopup", {"VeskHeroDetailInvitePopup/mButton0"}, "A16061"},
        {"VeskHeroNew3Hero", {"mHeroSummary0/mHeroButton", "VeskHeroDetailInvitePopup/mButton0"}, "A16001"},
        {"VeskMarketLDShopSkill", {"onRefreshButtonClicked", yes}, "A12861"},
        {"VeskHeroSkillPopup2", {"VeskHeroSkillPopup2/mButton0"}, "A16012"},
        {"VeskHeroAbilityPopup", {"VeskHeroAbilityPopup/mButton0"}, "A16009"},
        {"VeskHeroLeaderPopup", {"VeskHeroLeaderPopup/mButton0"}, "A16066"},
        {"VeskHeroStatProgramPopup", {"VeskHeroStatProgramPopup/mApplyButton", yes}, "A16016"},
        {"VeskHeroStatProgramPopup",
         {"VeskHeroStatProgramPopup/mApplyButton", yes, "VeskActionPopup/mConfirmButton",
          "VeskHeroStatProgramPopup/mApplyButton", "mTrainButton"},
         "A16017"},
        {"VeskBreakMap", {"mRewardButton"}, "A07805"},
    };
    changeEmpire([](Empire& empire) { // one step before the end
        // Both changes bring a deed to its last step, so that one claim completes it and has a
        // result to tell.
        empire["new_planets"][0]["cur"] = 75;
        for (Json::Value& line : empire["research_lines"])
            line["steps"] = 5;
    });
    enterHub();
    EXPECT_EQ(faultsOf(claims, &DeedsTest::faultsOfTelling), "");
}

TEST_F(DeedsTest, OnADeadLineAnOrderIsToldOnceTheServerIsHeardFrom)
{
    open("VeskFleetProductionPopup");
    server.fail("");
    tap("mButtonShipProductionConfirm");
    EXPECT_TRUE(waitUntil([&] { return says(errorText(901)); }));
    back();
    server.forget("");
    // No button is tapped again after the error was closed: the result has to come by itself
    // within 60 seconds of the line's return.
    EXPECT_TRUE(waitUntil([&] { return shown("VeskActionPopup"); }, 60)) << "the ships have come";
}

TEST_F(DeedsTest, TheWarRoomsTopBarLivesOnAfterTheShop)
{
    open("VeskWarSituationRoom");
    offers().goShopByError(108);
    leaveShop();
    // The shop has been on top meanwhile. Afterwards the stage has to point to the war room's own
    // bar again, or the figures checked below would stand still.
    EXPECT_EQ(stage().mainTop.get(), find("VeskWarSituationRoom/mVeskMainTop"));
    const Json::Value& gold = store("info.resource.gold").json();
    // Both are copied as numbers before the wait, since the store's entry changes with time. After
    // max_time seconds exactly one delta has to be added, in the store and on the label alike.
    const int64_t before = store("info.resource.gold.cur").number(), yield = gold["delta"].asInt64();
    wait(static_cast<float>(gold["max_time"].asInt()));
    EXPECT_EQ(store("info.resource.gold.cur").number(), before + yield);
    EXPECT_EQ(text("VeskWarSituationRoom/mGoldCur"), number_format(before + yield));
}
