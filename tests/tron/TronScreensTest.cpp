/*
 * Plays the tron, exter and parts screens by tapping buttons against the practice server, then
 * checks what is shown, what is stored and which requests went out. Cards are looked up by id in
 * the running scene and scrolled into view before a tap. Most figures are differences from a value
 * read earlier in the same test, so the reading has to come before the first change. Where
 * requests are compared, newRequests() is called first to drop those made on the way there.
 */
#include "engine/controls/ScrollView.h"
#include "hero/HeroRecord.h"
#include "hero/VeskHeroScene.h"
#include "tests/support/Game.h"
#include "tron/TronChange.h"
#include "tron/cards/VeskExterOne.h"
#include "tron/cards/VeskTronOne.h"
#include "tron/cards/VeskTronPartsOne.h"

namespace
{
// The veteran's: the admiral wears the lance, which carries an exter.
constexpr int kAdmiral = 201, kLance = 401, kSpareLance = 409, kStandard = 405, kMemory = 406, kHerald = 410;
// The lance's exter adds 16 and the one on the spare lance, kSpareExter, adds 7. The tests fit
// kAttackExter, worth 12, in place of either.
constexpr int kLancesExter = 453, kAttackExter = 451, kGovernExter = 452, kDefenceExter = 454, kSpareExter = 459;

class TronScreensTest : public GameTest
{
protected:
    // Goes through the whole running scene and compares the id that the given member function
    // returns, so one search serves every card class. If several cards match, the last one visited
    // is returned. A miss fails the test but still returns null, which tapOn checks before it goes
    // on.
    template <class Card, class Id> Card* card(Id (Card::*id)() const, int wanted)
    {
        Card* found = nullptr;
        eachNode(runningScene(), [&](Node* node) {
            if (auto* one = dynamic_cast<Card*>(node); one && (one->*id)() == wanted)
                found = one;
        });
        EXPECT_TRUE(found) << "no card of " << wanted;
        return found;
    }
    /// Scrolls to the card first, as a player would.
    void tapOn(Node* card, const std::string& button)
    {
        // ASSERT leaves only this helper, so the test itself goes on after a missing card.
        ASSERT_TRUE(card);
        // A card at x 700 sets the offset to -600, which brings it to 100 from the edge. Tests
        // that look at the offset later rely on this move.
        if (ScrollView* view = ScrollView::around(card))
            view->setOffset({100 - card->position().x, 0});
        tap(findNamed(card, button));
    }
    VeskTronOne* tron(int id) { return card(&VeskTronOne::tronId, id); }
    void tapTron(int id) { tapOn(tron(id), "mTronButton"); }
    void tapExter(int id) { tapOn(card(&VeskExterOne::exterId, id), "mExterOneButton"); }
    void tapPart(int id) { tapOn(card(&VeskTronPartsOne::partId, id), "onPartsButtonClicked"); }

    /// On the screen of the hero with this id, choosing its battle tron.
    void chooseBattleTron(int hero)
    {
        open("VeskHeroScene");
        // showHero takes a position in the hero list, hence the lookup by id.
        dynamic_cast<VeskHeroScene*>(runningScene())->showHero(heroIndexOf(hero));
        tap("mTronTaButton");
        // Drops the requests made by opening, so that a test can compare only those its own taps
        // cause.
        server.newRequests();
    }
};
} // namespace

TEST_F(TronScreensTest, TheListKeepsItsViewAndItsCardsBetweenVisits)
{
    open("VeskTronOwn");
    // Remembers the object, so that the check after the visit can tell the same card from a new
    // one with the same id.
    const Ref<VeskTronOne> lance = tron(kLance);
    EXPECT_TRUE(find<Button>("mSort_7")->isHighlighted()) << "worn ones come first";
    tap("mMode1");
    tap("onSort1Clicked");
    tap("mSort_4");
    // Equal x means one column, and y grows upwards, so the greater y is the earlier place.
    EXPECT_EQ(tron(kSpareLance)->position().x, lance->position().x);
    EXPECT_GT(tron(kSpareLance)->position().y, lance->position().y) << "the weaker one comes first";

    tapTron(kLance);
    EXPECT_EQ(text("mHeroName"), "Imre Vael");
    // press does not wait for answers, so the checks below see the list at the moment of return:
    // no loading bar, the same card and the mode still chosen.
    press(runningScene(), "mBack");
    EXPECT_FALSE(waiting().hasLoadingBar());
    EXPECT_EQ(tron(kLance), lance.get());
    EXPECT_FALSE(enabled("mMode1"));

    // The last card needs scrolling, which tapOn does; an offset below 0 after the return shows
    // that the place was kept.
    tapOn(all<VeskTronOne>().back(), "mTronButton");
    press(runningScene(), "mBack");
    EXPECT_LT(find<ScrollView>("VeskTronOwn/mScrollView")->offset().x, 0);
}

TEST_F(TronScreensTest, ACardThatServedInTheSelectPopupSellsAgainInTheList)
{
    chooseBattleTron(kAdmiral);
    // The popup hides the sell button on its cards. The same tron has to offer it again in the
    // list, where the button is tapped further down.
    EXPECT_FALSE(findNamed(tron(kStandard), "mButtonDisassemble")->isVisible());
    back();
    dynamic_cast<VeskHeroScene*>(runningScene())->fetchThenShow(VeskHeroScene::kOwnTrons);
    settle();
    const int before = storedTrons().size();
    find<ScrollView>("VeskTronOwn/mScrollView")->setOffset({-50, 0});
    offers().goShopByError(121);
    settle();
    back();
    settle();
    EXPECT_EQ(find<ScrollView>("VeskTronOwn/mScrollView")->offset().x, -50) << "over a visit to the shop, too";
    tapOn(tron(kStandard), "mButtonDisassemble");
    confirm();
    EXPECT_EQ(server.last("A16101").number("t_id"), kStandard);
    dismissResult();
    EXPECT_LT(find<ScrollView>("VeskTronOwn/mScrollView")->offset().x, 0) << "the list keeps its place";
    EXPECT_EQ(text("mTronOwnContent"), std::to_string(before - 1) + "/30");
}

TEST_F(TronScreensTest, AnEmptyRackSaysSoAndCanBeExtended)
{
    // Has to be set before the screen opens, as it changes the body of the A16100 answers that
    // fill the list.
    server.change("A16100", [](Json::Value& body) { body["data"]["tron_list"] = Json::arrayValue; });
    open("VeskTronUnlockResultPopup");
    ASSERT_TRUE(waitUntil([&] { return shown("VeskTronUnlockResultPopup"); }));
    EXPECT_EQ(text("VeskTronUnlockResultPopup/mNum"), "+5");
    back();
    settle();
    EXPECT_TRUE(shown("VeskTronOwn/mMsg"));
    // No tron is left, and the 5 places announced by the popup bring the room from 30 to 35.
    EXPECT_EQ(text("mTronOwnContent"), "0/35");
}

TEST_F(TronScreensTest, AssemblyLeadsThroughTheKindsToANewTron)
{
    open("VeskTronMake");
    tapPart(711);
    tapPart(703);
    EXPECT_FALSE(enabled("mMakeButton"));
    tapPart(706);
    tapPart(706);
    EXPECT_FALSE(enabled("mMakeButton")) << "a second tap takes it out";
    tapPart(706);
    // The price checked below goes with the 13: at 400 gold for three levels 1,800 gold makes
    // 13.5, rounded down.
    EXPECT_EQ(text("VeskTronMake/mSpec0"), "13~38");

    const int64_t gold = store("info.resource.gold.cur").number();
    tap("mMakeButton");
    confirm();
    const PracticeRequest sent = server.last("A16104");
    // The three parts go out under separate names, one for each kind, in the order they were
    // tapped.
    EXPECT_EQ(list(sent.text("c_id"), sent.text("o_id"), sent.text("p_id")), list("711", "703", "706"));
    EXPECT_EQ(gold - store("info.resource.gold.cur").number(), 1800);
    server.newRequests();
    tap("onGoTronButtonClicked");
    // Going to the list fetches it once more, which is how the new tron gets a card there.
    EXPECT_EQ(server.newRequests(), Requests{"A16100"});
    const Tron made(store("C16104.tron"));
    EXPECT_EQ(made.type, kTronAttack);
    EXPECT_TRUE(findNamed(tron(static_cast<int>(made.id)), "mNewTag")->isVisible());
    EXPECT_FALSE(findNamed(tron(kLance), "mNewTag")->isVisible());
}

TEST_F(TronScreensTest, ANewTronCanBeSoldAtOnce)
{
    open("VeskTronMakeResultPopup");
    tap("onDisassembleTronButtonClicked");
    // Cleared after the question is up and before it is answered, so only the sale and the parts
    // fetched after it are counted.
    server.newRequests();
    confirm();
    dismissResult();
    settle();
    EXPECT_EQ(server.newRequests(), (Requests{"A16101", "A16103"}));
    EXPECT_FALSE(enabled("mMakeButton"));
    // One tron was made and one sold, so the list is as long as in the veteran's original data.
    EXPECT_EQ(store("C16100.tron_list").size(), static_cast<int>(veteran()["C16100"]["tron_list"].size()));
}

TEST_F(TronScreensTest, TheBenchForgetsUsedPartsOnceTheServerIsHeardFromAgain)
{
    open("VeskTronMakeResultPopup");
    server.fail("");
    tap("VeskTronMakeResultPopup/mConfirmButton");
    tap("Popup1Full/mButton0");
    // Without an answer the used parts still lie on the bench, which keeps the button enabled.
    EXPECT_TRUE(enabled("mMakeButton"));
    server.forget("");
    // Nothing is tapped after the server recovers, so the bench has to find out by itself that the
    // parts are gone.
    EXPECT_TRUE(waitUntil([this] { return !enabled("mMakeButton"); }, 60));
}

TEST_F(TronScreensTest, AFullRackRefusesAssemblyAndKeepsTheChoice)
{
    open("VeskTronMake");
    // Changed only once the screen is open, so the refusal is met at the confirmation and not on
    // the way in.
    changeEmpire([](Empire& empire) { empire["C16100"]["step"] = 1; });
    for (const int part : {721, 703, 706})
        tapPart(part);
    tap("mMakeButton");
    confirm();
    EXPECT_TRUE(says("Your tron storage is full"));
    back();
    settle();
    // The button needs all three parts, so its being enabled shows that the refusal took none of
    // them out.
    EXPECT_TRUE(enabled("mMakeButton"));
}

TEST_F(TronScreensTest, PartsAreImprovedAndDestroyed)
{
    // Looks the card up afresh at each call, so it does not depend on a card from before the last
    // change.
    const auto amount = [&](int part) {
        return dynamic_cast<Label*>(findNamed(card(&VeskTronPartsOne::partId, part), "mAmountLabel"))->text();
    };
    open("VeskTronParts");
    tapPart(701);
    tap("Popup3Full/mButton0");
    tap("mButtonMiddle");
    EXPECT_TRUE(says("X2"));
    dismissResult();
    // Both labels are joined into one string: x1 for part 701 and x5 for part 711.
    EXPECT_EQ(amount(701) + amount(711), "x1x5");
    tapPart(711);
    tap("Popup3Full/mButton1");
    // In the second question mButton0 destroys one, from x5 to x4, and mButton1 destroys the whole
    // stock, as with part 721 below.
    tap("Popup3Full/mButton0");
    dismissResult();
    EXPECT_EQ(amount(711), "x4");

    const int kinds = store("C16103.inventory").size();
    tapPart(721);
    EXPECT_FALSE(enabled("Popup3Full/mButton0")) << "the best grade";
    tap("Popup3Full/mButton1");
    tap("Popup3Full/mButton1");
    EXPECT_EQ(server.last("A16105").text("mode"), "1") << "all of them";
    dismissResult();
    // A part that runs out leaves the inventory altogether instead of staying with an amount of 0.
    EXPECT_EQ(store("C16103.inventory").size(), kinds - 1);
}

TEST_F(TronScreensTest, AFreeExterIsDestroyed)
{
    open("VeskExterOwn");
    tapExter(kDefenceExter);
    confirm();
    dismissResult();
    EXPECT_EQ(exterIndexOf(kDefenceExter), -1);
    // The two that are owned but not free sit on trons.
    EXPECT_EQ(text("mExterOwn"), "Free 6, owned 8/30");
}

TEST_F(TronScreensTest, AnExterIsExtractedOnTheWayToFittingAnother)
{
    open("VeskTronOwn");
    tapTron(kLance);
    EXPECT_EQ(text("mSpec0Plus"), "(+16)");
    tap("mButtonInstall");
    tapExter(kAttackExter);
    EXPECT_EQ(text("mSpec0Plus"), "(+12)") << "a preview";
    back();
    settle();
    EXPECT_TRUE(shown("VeskExterSelect")) << "cancelling chooses again";
    tapExter(kAttackExter);
    tap("Popup3Full/mButton1");
    // The second button of Popup2Full says no, which leads back to the question before it; that is
    // why the same choice is made again on the next line.
    tap("Popup2Full/mButton1");
    tap("Popup3Full/mButton1");

    server.newRequests();
    confirm();
    confirm();
    // Two confirmations, each a change followed by a fresh list: A16111 takes the old exter out,
    // then A16110 fits the new one.
    EXPECT_EQ(server.newRequests(), (Requests{"A16111", "A16100", "A16110", "A16100"}));
    EXPECT_EQ(exterAt(exterIndexOn(kLance)).id, kAttackExter);
    // Extracting keeps the old exter, whereas the replacement in the next test destroys it.
    EXPECT_TRUE(exterAt(exterIndexOf(kLancesExter)).exists);
    EXPECT_TRUE(enabled("mButtonExtract"));
}

TEST_F(TronScreensTest, ARefusedReplacementBringsTheButtonsBack)
{
    open("VeskTronOwn");
    tapTron(kSpareLance);
    server.refuse("A16112", "105");
    tap("mButtonInstall");
    tapExter(kGovernExter);
    tap("Popup3Full/mButton0");
    tap("Popup1Full/mButton0");
    // The preview of the other exter is gone and the +7 of the one still fitted is back.
    EXPECT_EQ(text("mSpec0Plus"), "(+7)");

    // Without this the second try would be refused as well.
    server.forget("A16112");
    tap("mButtonInstall");
    tapExter(kAttackExter);
    tap("Popup3Full/mButton0");
    EXPECT_EQ(text("mSpec0Plus"), "(+12)");
    EXPECT_EQ(exterIndexOf(kSpareExter), -1);
}

TEST_F(TronScreensTest, SellingAWornTronReturnsToItsHeroWithoutIt)
{
    chooseBattleTron(kAdmiral);
    back();
    const int attack = heroAt(heroIndexOf(kAdmiral)).at("att").integer();
    tap("mTronTaLink");
    tap("VeskTronManage/mButtonDisassemble");
    EXPECT_TRUE(says("It holds an exter"));
    confirm();
    dismissResult();
    settle();
    // The lance gives 67 by itself and its exter 16, together 83.
    EXPECT_EQ(text("mAttack"), std::to_string(attack - 83));
}

TEST_F(TronScreensTest, TheWearerShowsWithoutAnExtractedExter)
{
    chooseBattleTron(kAdmiral);
    back();
    const int attack = std::stoi(text("mAttack"));
    tap("mTronTaLink");
    tap("mButtonExtract");
    confirm();
    tap("VeskTronManage/mHeroButton");
    EXPECT_EQ(text("mAttack"), std::to_string(attack - 16));

    tap("mTronTaLink");
    tap("mExterEmptyButton");
    tapExter(kAttackExter);
    server.fail("A16110"); // after the galaxy has fitted it
    confirm();
    tap("Popup1Full/mButton0");
    tap("VeskTronManage/mHeroButton");
    // The answer was lost, yet the new exter counts: 16 less for the old one and 12 more for the
    // new make 4 less.
    EXPECT_EQ(text("mAttack"), std::to_string(attack - 4));
}

TEST_F(TronScreensTest, TriedTronsShowAtOnceAndTheLastOneIsSent)
{
    chooseBattleTron(kAdmiral);
    const int attack = std::stoi(text("mAttack"));
    tapTron(kStandard);
    tapTron(kSpareLance);
    // Only the last trial counts: the lance's 83 go, the spare lance's 32 come, and nothing of the
    // standard remains.
    EXPECT_EQ(text("mAttack"), std::to_string(attack - 83 + 32));
    EXPECT_EQ(server.newRequests(), Requests{});
    tap("VeskTronSelect/mCloseButton");
    settle();
    // Closing the popup is what sends the choice, once, and then the heroes are fetched to replace
    // the figures counted locally.
    EXPECT_EQ(server.newRequests(), (Requests{"A16102", "A16000"}));
    EXPECT_EQ(server.last("A16102").number("t_id"), kSpareLance);
    EXPECT_EQ(text("mAttack"), std::to_string(attack - 83 + 32)) << "the galaxy counts as the card does";

    // Starts the effect directly, without wearing the tron, so only the colour of the label is
    // checked.
    TronChange::of(find<VeskHeroOneLarge>("mVeskHeroOneLarge"))->tronEffect(kMemory);
    wait(1);
    EXPECT_EQ(find("mExpPlus")->color(), (Color{255, 214, 52}));
}

TEST_F(TronScreensTest, LosingLeadershipAsksFirstAndACancelOrRefusalUndoesTheTrial)
{
    constexpr int kHeraldsWearer = 204;
    chooseBattleTron(kHeraldsWearer);
    // Keeps the whole hero list, since a trial changes the local records and undoing it must
    // restore every field.
    const Json::Value before = heroList().json();
    // Tapping the tron the hero already wears takes it off.
    tapTron(kHerald);
    back();
    tap("Popup2Full/mButton1");
    EXPECT_EQ(server.count("A16102"), 0);
    EXPECT_EQ(heroList().json(), before);

    tap("mTronTaButton");
    tapTron(kHerald);
    back();
    settle();
    // The first back closes the popup and raises the question; this one answers it.
    back();
    settle();
    EXPECT_EQ(heroList().json(), before) << "the back key answers no as well";

    server.refuse("A16102", "105");
    tap("mTronTaButton");
    tapTron(kHerald);
    back();
    confirm();
    // The hero id 0 stands for taking the tron off. The request did go out, so it is the refusal
    // that has to undo the trial.
    EXPECT_EQ(list(server.last("A16102").text("t_id"), server.last("A16102").text("h_id")), list("410", "0"));
    EXPECT_EQ(heroList().json(), before);
}
