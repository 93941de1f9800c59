/*
 * Drives the hyper facility through its scenes and popups against a simulated game server: the
 * tests tap nodes by name, then read labels, button states and the requests that have reached the
 * server. They share one helper, which collects nodes of the same name in drawing order, so that a
 * repeated card can be picked by its position. Answers are bent with reply, refuse or fail before
 * the tap that sends the request, as a later change would miss it.
 */
#include "bases/GlowIcon.h"
#include "core/Format.h"
#include "core/Offers.h"
#include "core/Popups.h"
#include "core/Store.h"
#include "tests/support/Game.h"

namespace
{
class HyperTest : public GameTest
{
protected:
    /// The nodes of that name, in the order of drawing.
    std::vector<Node*> all(const std::string& name) const
    {
        // These are raw pointers into the running scene and hold only until it or a popup is
        // rebuilt, so fetch them anew after a tap.
        std::vector<Node*> found;
        eachNode(runningScene(), [&](Node* node) {
            if (node->name() == name || node->handlerName() == name)
                found.push_back(node);
        });
        return found;
    }
};
} // namespace

TEST_F(HyperTest, TheIntroductionShowsOnce)
{
    open("VeskHResearchConstructBefore");
    // Empties the list of what opening has sent, so that the check below sees the tap alone.
    server.newRequests();
    tap("onConstructButtonClicked");
    EXPECT_EQ(server.newRequests(), Requests{});
    tap("mTab");
    tap("mTab3");
    EXPECT_TRUE(enabled("mStep1/mButtonHResearch"));
    EXPECT_FALSE(enabled("mStep2/mButtonHResearch"));
}

TEST_F(HyperTest, TheLastStageIsPaidAwaitedAndCollected)
{
    open("VeskHResearchConstructInfoPopup");
    back();
    EXPECT_EQ(server.count("A04302"), 0);
    tap("mStep10/mButtonHResearch");
    tap("mButtonConstruct");
    EXPECT_EQ(server.last("A04302").text("level"), "10");
    EXPECT_TRUE(shown("mStep10/mLeftTime"));

    // Moves the clock past the building time. The stage is then reached again through both tabs,
    // so that it is drawn with the new time.
    serverTime += 180;
    tap("mTab");
    tap("mTab3");
    tap("mStep10/mButtonHResearch");
    EXPECT_TRUE(says("The hyper facility is complete"));
    tap("mConfirmButton");
    EXPECT_TRUE(shown("mResearchButton"));
}

TEST_F(HyperTest, ARunIsAimedHurriedAndCollectedAtTheQuotedPrices)
{
    open("VeskHResearchInfoPopup");
    tap("mTimeTab2");
    // Number three comes last because the range checked after the loop, 78 to 117, belongs to the
    // aim that is left selected.
    for (const char* aim : {"mOutputTab2", "mOutputTab4", "mOutputTab3"}) {
        tap(aim);
        EXPECT_EQ(text("mItem4Req"), "15") << aim;
    }
    EXPECT_EQ(text("mOutput1Num"), "78 ~ 117");
    const int64_t dark = store("info.user.dark").number(), crystals = store("info.user.credit").number();
    tap("onButtonResearchClicked");
    EXPECT_EQ(store("info.user.dark").number(), dark - 15);
    EXPECT_EQ(text("mCrystalValue"), "15");

    tap("mCompleteButton");
    tap("Popup2Full/mButton0");
    EXPECT_EQ(store("info.user.credit").number(), crystals - 15);
    server.reply("A04306", json(R"({"step": 0, "step2": 1025, "step3": 0})"));
    tap("mGetButton");
    // Counted before the waits, so that only a refresh sent after this point satisfies the last
    // one. The number runs up over time: 1205 at its end is 180 plus the 1025 just collected.
    const int refreshes = server.count("A04301");
    EXPECT_FALSE(shown("mKnowledgeDelta0"));
    EXPECT_EQ(text("mKnowledgeDelta1"), "+ 1025");
    EXPECT_TRUE(waitUntil([&] { return text("mKnowledgeNum1") == "1205"; }, 2));
    EXPECT_TRUE(waitUntil([&] { return server.count("A04301") > refreshes; }, 2));
}

TEST_F(HyperTest, BuyingCrystalsToHurryARunOffersNoSecondRun)
{
    open("VeskHResearchInfoPopup");
    tap("onButtonResearchClicked");
    server.refuse("A04312", "121");
    // The first confirmation asks for the hurry, and its refusal brings another popup with the
    // same button name, which leads on to the shop.
    tap("mCompleteButton");
    tap("Popup2Full/mButton0");
    tap("Popup2Full/mButton0");
    ASSERT_TRUE(offers().inShop);
    back();
    wait(1);
    EXPECT_TRUE(shown("mResearchLeftTime"));
    EXPECT_EQ(server.count("A04305"), 1);
    EXPECT_FALSE(popups().hasPopup());
}

TEST_F(HyperTest, AHeroTakesCharge)
{
    open("VeskHResearch");
    tap("onHeroButtonClicked");
    settle();
    // The request count is tested first: once a tap has sent A16004, the remaining cards are no
    // longer looked at, as they may be gone. Cards that can't be touched or lie at 1000 or further
    // right are passed over.
    for (Node* card : all("mHeroButton"))
        if (!server.count("A16004") && whyUntouchable(card).empty() && middleOf(card).x < 1000)
            tap(card);
    settle();
    EXPECT_EQ(server.last("A16004").text("h_f"), "3");
    EXPECT_FALSE(shown("mHeroNeeded"));
    EXPECT_EQ(store("C04301.hero.status").text(), "H");
}

TEST_F(HyperTest, AnUpgradeBringsWhatItsPreviewSaidAndAResetTakesAllBack)
{
    open("VeskHResearchShipPopup");
    tap("mUpgradeButton4");
    EXPECT_FALSE(shown("mEvasionUp2"));
    // std::stoi reads the leading digits and throws when there are none, so both labels must begin
    // with a number.
    EXPECT_LT(std::stoi(text("mGoldUp")), std::stoi(text("mGoldVal"))) << "ships get cheaper";
    tap("mUpgradeButton0");
    // Copied before the upgrade, to be compared with the real value once the popup is opened
    // again.
    const std::string promised = text("mHPUp");
    tap("mUpgradeGroupButton");
    tap("Popup2Full/mButton0");
    EXPECT_EQ(server.last("A04309").text("u_id"), "101");
    tap("mConfirmButton");
    EXPECT_EQ(text("mKnowledgeNum0"), "205");

    tap("onHyperShipButtonClicked");
    EXPECT_EQ(text("mHPVal"), promised);
    EXPECT_FALSE(enabled("mUpgradeGroupButton"));
    tap("mResetButton");
    EXPECT_EQ(text("mFrom"), "4");
    // The reset itself succeeds and reports its 128; only the refresh after it is refused, and
    // closing that error must leave nothing open.
    server.refuse("A04301", "105");
    tap("VeskHResearchResetPopup/onButton0Clicked");
    EXPECT_TRUE(says("Ship Knowledge +128"));
    tap("mConfirmButton");
    back(); // the refused refresh
    EXPECT_FALSE(popups().hasPopup());
}

TEST_F(HyperTest, WhatADevelopmentHasCostShowsAlsoAfterABadMomentOfTheLine)
{
    open("VeskHResearchDevelop");
    tap("Popup2Full/mButton0");
    server.fail("");
    tap("mConfirmButton");
    tap("Popup1Full/mButton0");
    server.forget("");
    // Read from the server's side after the purchase. The label has to differ first, or the wait
    // below would pass without a refresh.
    const std::string left = number_format(veteran().itemNumber(103));
    EXPECT_NE(text("mKnowledgeNum0"), left);
    EXPECT_TRUE(waitUntil([&] { return text("mKnowledgeNum0") == left; }, 60));
}

TEST_F(HyperTest, ACardAtItsMaximumTakesNoPartAndOneWithoutAnEntryIsDevelopedByItsOwnId)
{
    // Two upgrades carry code 201. The level shown is 7, neither the first number, 5, nor the sum,
    // 12.
    server.reply("A04307", json(R"({"step2": 500, "hyper_tech_list": [
        {"id": 2191, "weapon_info": {"value2": 1}, "upgrade_list": [{"code": 201, "num": 5}, {"code": 201, "num": 7}]}]})"));
    open("VeskHResearchWeaponPopup");
    EXPECT_EQ(text("mUpgradeLevel0"), "7");
    EXPECT_EQ(text("mUpgradeKnowledgeValue"), "MAX");
    EXPECT_FALSE(shown("mSpecUp0"));
    EXPECT_FALSE(enabled("mUpgradeGroupButton"));
    EXPECT_FALSE(enabled("mLeftButton"));

    for (int page = 0; page < 4; ++page) {
        drag({700, 420}, {400, 420});
        wait(1);
    }
    EXPECT_FALSE(enabled("mRightButton"));
    // The last button in drawing order is taken on the last page. Its card, 2491, has no entry in
    // the reply above, so the id sent has to be the card's own.
    tap(all("onDevelopButtonClicked").back());
    tap("Popup2Full/mButton0");
    EXPECT_EQ(server.last("A04308").text("item_id"), "2491");
    EXPECT_EQ(server.last("A04308").text("mode"), "2");
}

TEST_F(HyperTest, TheCatalogueMovesItsGlowToWhatIsTapped)
{
    open("VeskHResearchCatalogue");
    EXPECT_EQ(text("mResearchName"), "Stormwing");
    // The glows share one name, so the sixth is found by position and its button is sought under
    // the same parent.
    tap(findNamed(all("mGlowImage1").at(5)->parent(), "onButtonClicked"));
    EXPECT_EQ(text("mResearchName"), "Ember Warhead");
    EXPECT_EQ(all("mGlowImage1")[0]->opacity(), 0);
    EXPECT_GT(all("mGlowImage1")[5]->opacity(), 0);
}
