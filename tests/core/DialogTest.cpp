/*
 * Opens the game's message, question and choice dialogs and checks which callback a press or the
 * back key runs, which layout the options select, and how costs, countdowns, checkboxes and
 * material counts appear. The fixture's helpers wire the buttons so that each writes its own word
 * on the test screen. A test then acts on the dialog and compares the words with heard(), which
 * hands them over and starts afresh, so the cases of one loop don't mix.
 */
#include "core/Dialogs.h"
#include "engine/services/Settings.h"
#include "kv/Popup2Full.h"
#include "kv/Popup3Full.h"
#include "tests/core/CoreTest.h"

namespace
{
class DialogTest : public CoreTest
{
protected:
    // The middle button is not wired here. A test that wants one passes its label and callback
    // through the options.
    Popup2Full* question(Popup2Options options = {})
    {
        Popup2Full* dialog = commonPopup2(options);
        dialog->setButton0KCallback({screen.get(), &Witness::first});
        dialog->setButton1Callback({screen.get(), &Witness::second});
        return dialog;
    }
    Popup3Full* choice(int tag = -1)
    {
        Popup3Full* dialog = commonPopup3({.tag = tag});
        dialog->setButton0KCallback({screen.get(), &Witness::first});
        dialog->setButton1Callback({screen.get(), &Witness::second});
        dialog->setButton2Callback({screen.get(), &Witness::third});
        return dialog;
    }
    // The callback has to be in the options before the dialog opens, and it replaces whatever
    // onButton0 the caller has passed.
    void message(Popup1Options options = {})
    {
        options.onButton0 = {screen.get(), &Witness::first};
        commonPopup1(options);
    }
    // Only the green part is compared, which is enough to tell the warning colour from the
    // ordinary text colours.
    bool isRed(const std::string& name) { return find(name)->color().g == 0; }
};
} // namespace

TEST_F(DialogTest, EachButtonRunsItsOwnCallbackOnce)
{
    // The close button has no callback of its own: it counts as the last button, hence "third"
    // twice.
    const std::pair<const char*, Heard> cases[] = {
        {"mButton0", {"first"}}, {"mButton1", {"second"}}, {"mButton2", {"third"}}, {"mClose", {"third"}}};
    for (const auto& [button, expected] : cases) {
        choice();
        tap(button);
        EXPECT_EQ(heard(), expected) << button;
        EXPECT_FALSE(popups().hasPopup());
    }
    question({.materialRows = 2, .buttonMiddle = "All", .onButtonMiddle = {screen.get(), &Witness::third}});
    tap("mButtonMiddle");
    EXPECT_EQ(heard(), Heard{"third"});
}

TEST_F(DialogTest, TheFirstPressDecidesAndOutlastsAnotherScene)
{
    question();
    settle();
    EXPECT_EQ(find<Button>("mButton1")->title(), "Cancel");
    // The presses follow each other directly, so the second one meets a dialog that is already
    // decided. Its callback must be neither added nor put in place of the first.
    press(runningScene(), "mButton1");
    press(runningScene(), "mButton0");
    EXPECT_EQ(heard(), Heard{}) << "only after the dialog has closed";
    visitAnotherScene();
    EXPECT_EQ(heard(), Heard{"second"});
}

TEST_F(DialogTest, TheBackKeyNeverConfirmsAQuestion)
{
    // Back stands for the last button: the only one of a message, the second of a question, the
    // third of a choice. With backKeyOnlyCloses the dialog goes and nobody is told. The cases are
    // functions because each dialog may open only when its turn comes.
    const std::pair<std::function<void()>, Heard> cases[] = {
        {[this] { message(); }, {"first"}},
        {[this] { message({.isError = true}); }, {"first"}},
        {[this] { message({.backKeyOnlyCloses = true}); }, {}},
        {[this] { question(); }, {"second"}},
        {[this] { question({.tag = 53}); }, {"second"}},
        {[this] { question({.backKeyOnlyCloses = true}); }, {}},
        {[this] { choice(); }, {"third"}},
        {[this] { choice(54); }, {"third"}},
    };
    for (const auto& one : cases) {
        one.first();
        back();
        EXPECT_EQ(heard(), one.second) << "case " << &one - cases;
        EXPECT_FALSE(popups().hasPopup());
    }
}

TEST_F(DialogTest, TwoThatOpenTogetherCanBothBeAnswered)
{
    message({.isError = true});
    frame(2);
    message({.isError = true});
    // Each tap answers one of the two dialogs. If one were covered for good or had lost its
    // callback, "first" would be heard only once.
    tap("mButton0");
    tap("mButton0");
    EXPECT_EQ(heard(), (Heard{"first", "first"}));
}

TEST_F(DialogTest, TheOptionsChooseTheForm)
{
    // Where options compete, exter wins over sixResources: with both set the dialog has a title
    // and no sixth cost icon.
    const std::tuple<Popup2Options, const char*, const char*> cases[] = {
        // options, a member that it has, one that it lacks
        {{}, "mDontAsk", "mAlarmText"},
        {{.title = "T", .materialRows = 2}, "mMessageLabel", "mImg0"},
        {{.title = "T", .materialRows = 2, .timeText = "2h"}, "mTimeNum", "mImg0"},
        {{.sixResources = true, .title = "T"}, "mCostIcon5", "mBodyTitle"},
        {{.sixResources = true, .title = "T", .exter = true}, "mBodyTitle", "mCostIcon5"},
        {{.materialRows = 2}, "mImg1", "mButtonMiddle"},
        {{.materialRows = 2, .buttonMiddle = "All"}, "mButtonMiddle", "mDontAsk"},
    };
    for (const auto& [options, has, lacks] : cases) {
        Popup2Full* dialog = commonPopup2(options);
        EXPECT_TRUE(find(has)) << has;
        EXPECT_FALSE(find(lacks)) << lacks;
        EXPECT_EQ(texts("mButton0", "mButton1"), list("OK", "Cancel"));
        // Removed at once, or find() in the next round could meet a member of this dialog.
        dialog->removeFromParent();
    }
}

TEST_F(DialogTest, PricesTurnRedWhenTheyAreTooHighAndStayAfterAVisitToTheShop)
{
    Popup2Full* dialog = question();
    EXPECT_FALSE(shown("mCost"));
    // The last two numbers are the price and what the player owns. Owning exactly the price is
    // enough, so 1500 of 1500 stays normal, while 499 of 500 turns red.
    dialog->setCost(0, {"img/blank.png", "Gold", 1500, 1500});
    dialog->setCost(1, {"img/blank.png", "Crystals", 500, 499});
    dialog->setCost(3, {});
    visitAnotherScene();
    EXPECT_EQ(text("mCostNum0"), "1,500");
    EXPECT_TRUE(shown("mCost"));
    EXPECT_TRUE(shown("mCostNum1"));
    EXPECT_FALSE(shown("mCostIcon2"));
    EXPECT_FALSE(isRed("mCostNum0"));
    EXPECT_TRUE(isRed("mCostNum1"));
    dialog->setCostAndHaveData("Owned", "img/blank.png", 0);
    EXPECT_TRUE(isRed("mCostNum0"));

    // A zero hides its slot, but a negative amount is shown, so the six values read "- 5 -3 - -
    // 7,000".
    commonPopup2({.sixResources = true})->setCost6(0, 5, -3, 0, 0, 7000);
    std::string amounts;
    for (const char slot : std::string("012345"))
        amounts += shown(std::string("mCostNum") + slot) ? text(std::string("mCostNum") + slot) + " " : "- ";
    EXPECT_EQ(amounts, "- 5 -3 - - 7,000 ");
}

TEST_F(DialogTest, TheTimeLeftRunsDownToNothing)
{
    question()->setLeftTime(2);
    // Moves the checks off the full second, so that each falls between two ticks. After 00:00:00
    // the whole label is emptied, term included.
    wait(0.1f);
    for (const std::string time : {"00:00:02", "00:00:01", "00:00:00", "", ""}) {
        EXPECT_EQ(text("mMsgEtc"), time.empty() ? "" : term("time_booster") + " : " + time);
        wait(1);
    }
    // The countdown goes by the server's time, not by ticks counted: 60 less 40 asleep and 1 awake
    // leaves 19.
    question()->setLeftTime(60);
    serverTime += 40; // the device has slept
    wait(1.1f);
    EXPECT_EQ(text("mMsgEtc"), term("time_booster") + " : 00:00:19");
}

TEST_F(DialogTest, DontAskAgainIsRemembered)
{
    Popup2Full* dialog = question();
    EXPECT_FALSE(shown("mDontAsk"));
    dialog->setDontAsk("some_option", "Never again");
    // Every tap is stored at once, without waiting for a button that closes the dialog.
    for (const int stored : {1, 0, 1}) {
        tap("mDontAsk");
        EXPECT_EQ(settings().number("some_option"), stored);
        EXPECT_EQ(shown("mCheckedIcon"), stored == 1);
    }
}

TEST_F(DialogTest, MaterialsDecideWhichButtonsWork)
{
    const int need = setting("tron_part_upgrade");
    // The middle button pays for two upgrades. One part short of double the need, the first button
    // works and the middle one doesn't.
    for (const auto& [owned, once, twice] :
         {std::tuple(need - 1, false, false), {2 * need - 1, true, false}, {2 * need, true, true}}) {
        question({.materialRows = 2, .buttonMiddle = "All"})->setTronPart(701, owned, 702, 3);
        EXPECT_EQ(enabled("mButton0"), once);
        EXPECT_EQ(isRed("mNum0"), !once);
        EXPECT_EQ(enabled("mButtonMiddle"), twice);
    }
    storeTree()["C14000"] = json(R"({"inventory": [{"id": "200", "number": "31"}]})");
    // The store holds 31 of item 200 and none of item 205, so a missing entry has to count as 0.
    question({.materialRows = 2})->setSkillLD(205, 10);
    EXPECT_EQ(texts("mNum0", "mOwn0", "mNum1", "mOwn1"), list("X10", "/ 0", "X10", "/ 31"));
}
