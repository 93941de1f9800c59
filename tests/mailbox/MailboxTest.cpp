/*
 * Plays through the mailbox as a player would and checks what the popups say, which rows are left
 * and what the server was asked. Most tests post gifts or messages into an empire on the practice
 * server, open the scene and tap rows by their index. Where an exact list, a refusal or a lost
 * answer is needed, the server is scripted by request name: A11400 fetches the list and A11410
 * opens one gift. A gift's row outlives the tap and goes only when its result has been closed, so
 * many tests count rows before and after back().
 */
#include "bases/FeatureScene.h"
#include "core/Openers.h"
#include "data/Terms.h"
#include "engine/controls/ScrollView.h"
#include "mailbox/Gifts.h"
#include "mailbox/VeskReadMessagePopup.h"
#include "platform/desktop/DesktopPhone.h"
#include "practice/shared/Grants.h"
#include "tests/support/Game.h"

namespace
{
class MailboxTest : public GameTest
{
protected:
    /// Opens a mailbox that holds only what is posted here.
    void openWith(const std::function<void(Empire&)>& post)
    {
        enterHub();
        // The whole answer is replaced by an empty object, so nothing the empire had before can
        // shift the row indices the tests use.
        changeEmpire([&](Empire& empire) {
            empire["C11400"] = Json::objectValue;
            post(empire);
        });
        pushFeatureScene("VeskMailBoxScene");
        settle();
        // Drops the requests made on the way here, so that a later newRequests() tells only what
        // the test itself set off.
        server.newRequests();
    }
    // Reads the list anew at each call, so an index means the row as it stands now: once row 0
    // goes, the next tapRow(0) takes the one that followed it.
    std::vector<Ref<Node>> rows() { return find<ScrollView>("VeskInfoReceive/mScroll")->container()->children(); }
    void tapRow(size_t index) { tap(findNamed(rows().at(index), "mButtonReceive")); }
    std::string textOfRow(size_t index) { return dynamic_cast<Label*>(findNamed(rows().at(index), "mMsg"))->text(); }
};
} // namespace

TEST_F(MailboxTest, EachKindOfGiftHasItsLook)
{
    // Each case has the record as the server sends it, a part of the text, the end of the icon's
    // path and the exact count. The second name is encoded twice, so %2520 becomes %20 and then a
    // blank, and its {{id}} has to stay as typed. The two records of type 21 stand on either side
    // of a limit: 999999 is written out as 999,999, while 1000000 is shortened to 1.00M. For type
    // 14 the third value gives the icon, 504, and the second the count, 5.
    const struct {
        const char *gift, *words, *icon, *count;
    } cases[] = {
        {R"({"type": 1, "data": ["1200"]})", "", "i-r-ap-a", "1200"},
        {R"({"type": 2, "name": "A%2520%7B%7Bid%7D%7D"})", "A {{id}} sends", "i-r-m-gift", "1"},
        {R"({"type": 9, "name": "Oru"})", "Oru calls", "i-r-m-gift", ""},
        {R"({"type": 10, "name": "301", "data": ["30", "1006", "100"]})", "Your share", "i-r-dark", "30"},
        {R"({"type": 11, "name": "301", "data": ["8", "5", "504"]})", "First place", "i-r-ap-a", "5"},
        {R"({"type": 13, "name": "301", "data": ["4", "5000"]})", "Third place", "i-r-met-2", "5,000"},
        {R"({"type": 14, "name": "301", "data": ["8", "5", "504"]})", "Finder", "inven-m-504", "5"},
        {R"({"type": 21, "data": ["999999"]})", "treasury", "i-r-gold-a", "999,999"},
        {R"({"type": 21, "data": ["1000000"]})", "treasury", "i-r-gold-a", "1.00M"},
        {R"({"type": 32, "name": "Oru", "data": ["50"]})", "level 50", "inven-m-102", "500"},
        {R"({"type": 32, "name": "Oru", "data": ["35"]})", "level 35", "inven-m-0", "1"},
        {R"({"type": 33, "name": "Oru", "data": ["1500"]})", "Oru", "i-r-crystal-a", "1,500"},
        {R"({"type": 40, "data": ["8", "7"]})", "compliments", "i-r-dark", "7"},
    };
    load();
    for (const auto& [record, words, icon, count] : cases) {
        const Json::Value gift = json(record);
        const GiftLook look = lookOfGift(gift);
        EXPECT_NE(look.text.find(words), std::string::npos) << look.text;
        EXPECT_TRUE(look.icon.ends_with(std::string(icon) + ".png")) << record << look.icon;
        EXPECT_EQ(look.count, count) << record;
    }
}

TEST_F(MailboxTest, MessagesComeFirstThenTheNewestGifts)
{
    // The times 5, 9 and 5 put b first; a and c share a time and keep the order in which they were
    // sent. The message has 31 characters, so its row shows the first 30 followed by five dots.
    server.reply("A11400",
                 json(R"({"opmsg_list": [{"id": 1, "msg": "1234567890123456789012345678901"}], "giftbox_list": [
        {"id": 1, "type": 9, "time": 5, "name": "a"}, {"id": 2, "type": 2, "time": 9, "name": "b"},
        {"id": 3, "type": 9, "time": 5, "name": "c"}]})"));
    open("VeskMailBoxScene");
    // A scene is put over the mailbox and taken off again, after which the list must still have
    // one message and three gifts, none lost and none doubled.
    pushFeatureScene("VeskInfoScene");
    settle();
    back();
    ASSERT_EQ(rows().size(), 4u) << "also back from under another scene";
    EXPECT_EQ(textOfRow(0), "123456789012345678901234567890.....");
    EXPECT_EQ((std::string{textOfRow(1)[0], textOfRow(2)[0], textOfRow(3)[0]}), "bac");
    EXPECT_FALSE(find<Button>("mButtonReceiveAll")->isEnabled());
}

TEST_F(MailboxTest, AGiftLeavesTheListOnceItsResultHasBeenSeen)
{
    openWith([](Empire& empire) { postGoods(empire, 40, {.element2 = 1500}); });
    const int64_t before = store("info.resource.element.rare2").number();
    // Adds a title to the practice server's answer and leaves the rest as it is, so the 1,500
    // still reach the store while there is news to tell as well.
    server.change("A11410", [](Json::Value& body) { body["info"]["title_up"] = json(R"(["305"])"); });
    tapRow(0);
    EXPECT_EQ(texts("mName1", "mNum1"), list(term("element2"), "1,500"));
    // The row is still there while the result is on view. It takes back() to remove it, and only
    // then does the news about the title come up.
    EXPECT_EQ(rows().size(), 1u);
    EXPECT_FALSE(shown("VeskTitleGetNoticePopup")) << "news comes after the result";
    back();
    settle();
    EXPECT_TRUE(shown("mNoMail"));
    EXPECT_TRUE(shown("VeskTitleGetNoticePopup"));
    EXPECT_EQ(store("info.resource.element.rare2").number(), before + 1500);
    EXPECT_EQ(store("ntf.gift").number(), 0);
}

TEST_F(MailboxTest, ActionPointsBeyondTheMaximumAreAskedAbout)
{
    openWith([](Empire& empire) {
        Json::Value& points = empire.info()["resource"]["ap"];
        // The points start at their maximum, so even a gift of 5 goes beyond it and the question
        // has to come.
        points["cur"] = points["max"];
        postGoods(empire, 40, {.ap = 5});
    });
    tapRow(0);
    back();
    // Backing out of the question must send nothing, and the gift keeps its row. The second tap
    // brings the question again, and this time the answer leads on to the result.
    EXPECT_EQ(server.newRequests(), Requests{});
    tapRow(0);
    tap("Popup2Full/mButton0");
    EXPECT_EQ(text("mTitleText"), term("result_present"));
}

TEST_F(MailboxTest, ARaidsRewardsComeInSteps)
{
    openWith([](Empire& empire) {
        postGift(empire, 10, {30, 6, 100}, "301");
        postGift(empire, 12, {7, 1, 901}, "301");
        postGift(empire, 14, {7, 1, 911}, "301");
    });
    // The values 30 and 6 come in two results, one after the other, and the confirm button leads
    // from the first to the second. The row waits for the last step, so there are still three rows
    // while the 6 is shown.
    tapRow(0);
    EXPECT_EQ(text("mNum1"), "30");
    tap("mConfirmButton");
    EXPECT_EQ(text("mNum1"), "6");
    EXPECT_EQ(rows().size(), 3u);
    tap("mConfirmButton");

    // Here the second step is a popup about a design, and confirming that one ends the gift.
    tapRow(0);
    tap("mConfirmButton");
    EXPECT_EQ(text("VeskInfoReceiveDesignPopup/mName"), "Choir Beam");
    tap("mConfirmButton");
    EXPECT_EQ(rows().size(), 1u);

    // The last gift leaves its second step by the other button, which opens a scene instead of
    // closing the popup. The cast to a reference throws if the running scene is of another class.
    tapRow(0);
    tap("mConfirmButton");
    tap("onGoTechClicked");
    EXPECT_EQ(dynamic_cast<FeatureScene&>(*runningScene()).mode(), 16);
}

TEST_F(MailboxTest, ACallForHelpLeadsToTheRaids)
{
    openWith([](Empire& empire) { postGift(empire, 9, {}, "Oru"); });
    tapRow(0);
    settle();
    EXPECT_TRUE(shown("VeskNpcRaid"));
}

TEST_F(MailboxTest, AReferralNoticeLeadsToTheReferralTab)
{
    openWith([](Empire& empire) { postGift(empire, 31, {}, "Oru"); });
    tapRow(0);
    // The tab need not be there right after the tap, so the test gives it time.
    EXPECT_TRUE(waitUntil([&] { return shown("VeskFriendPopupReferral"); }));
}

TEST_F(MailboxTest, AGiftWhoseAnswerWasLostIsToldAllTheSame)
{
    openWith([](Empire& empire) {
        postGift(empire, 2, {}, "Oru");
        postGift(empire, 10, {30, 6, 100}, "301");
        postGift(empire, 9, {}, "Oru");
    });
    // The failure lasts for one tap, since forget() lifts it again. Without an answer, the gift
    // can be told only from its record in the list: the 30 of the second gift stands in its data,
    // the first has no data and gets a general message, and the third still leads to the raids.
    const auto openFirst = [this] {
        server.fail("A11410");
        tapRow(0);
        server.forget("A11410");
    };
    openFirst();
    EXPECT_TRUE(says(term("msg_gains_unheard"))) << "nobody knows what a player has sent";
    back();
    openFirst();
    EXPECT_EQ(text("mNum1"), "30");
    tap("mConfirmButton");
    tap("mConfirmButton");
    openFirst();
    EXPECT_TRUE(shown("VeskNpcRaid"));
}

TEST_F(MailboxTest, ReceivingAllGoesByIdAndAddsUp)
{
    // The ids arrive as 40, 9, 7, 8, but the run opens 7, 9 and 40 in that order and leaves out 8,
    // which is of type 21. All three answers bring 700, yet the sum is 2 x 700 = 1,400, because
    // number 9 is of type 9.
    server.reply("A11400", json(R"({"giftbox_list": [{"id": 40, "type": 2, "name": ""}, {"id": 9, "type": 9},
        {"id": 7, "type": 2, "name": "b"}, {"id": 8, "type": 21}]})"));
    server.reply("A11410", json(R"({"step": 3, "step2": 700})"));
    open("VeskMailBoxScene");
    std::string opened;
    // Notes the gid of each request in turn, which gives the order of opening. The string is
    // compared before the confirm button has a new list fetched.
    server.everyAnswer = [&](const PracticeRequest& request, HttpResponse&) { opened += request.text("gid") + " "; };
    tap("mButtonReceiveAll");
    EXPECT_TRUE(waitUntil([&] { return says("2/3"); }));
    ASSERT_TRUE(waitUntil([&] { return shown("VeskRewardType1Popup"); }));
    EXPECT_EQ(opened, "7 9 40 ");
    EXPECT_TRUE(says("1,400")) << "a nameless gift counts, a call for help doesn't";
    server.newRequests();
    // Holds the answers back, so the new list can't have come when the rows are counted. The one
    // row left is gift 8, which the run didn't open.
    server.hold();
    tap("mConfirmButton");
    EXPECT_EQ(server.newRequests(), Requests{"A11400"});
    EXPECT_EQ(rows().size(), 1u) << "what was opened doesn't wait for the new list";
}

TEST_F(MailboxTest, ARunPassesOverGiftsThatAnotherDeviceHasOpened)
{
    openWith([](Empire& empire) {
        for (const char* name : {"a", "b", "c"})
            postGift(empire, 2, {}, name);
    });
    // The screen already lists three gifts when the server's own list is cut to one. The run still
    // asks for all three, and the two that are missing are counted and told after the result.
    changeEmpire([](Empire& empire) { empire["C11400"]["giftbox_list"].resize(1); });
    tap("mButtonReceiveAll");
    ASSERT_TRUE(waitUntil([&] { return shown("VeskRewardType1Popup"); }));
    EXPECT_EQ(server.count("A11410"), 3);
    tap("mConfirmButton");
    EXPECT_TRUE(says("another device: 2"));
    back();
    EXPECT_TRUE(rows().empty());
}

TEST_F(MailboxTest, ARunThatBroughtNothingShowsNoEarlierResult)
{
    openWith([](Empire& empire) {
        for (const char* name : {"a", "b", "c"})
            postGift(empire, 2, {}, name);
    });
    // Opens one gift by hand first, so that there is an earlier result which the run could show by
    // mistake.
    tapRow(0);
    back();
    server.refuse("A11410", "105");
    tap("mButtonReceiveAll");
    ASSERT_TRUE(waitUntil([&] { return shown("Popup1Full"); }));
    back();
    tap("onButtonStopClicked");
    EXPECT_FALSE(popups().hasPopup());
    // One request is the gift opened by hand, the other the first of the run. The run halts at the
    // refusal without trying the next gift, and stopping it asks for no new list either.
    EXPECT_EQ(server.newRequests(), (Requests{"A11410", "A11410"}));
    tapRow(0);
    back();
    EXPECT_EQ(rows().size(), 2u) << "a refused gift stays";
}

TEST_F(MailboxTest, AMessageLeadsToNoLocalFileAndIsDeletedByTheServer)
{
    openWith([](Empire& empire) {
        empire["C11400"]["opmsg_list"] = json(R"([
            {"id": 1, "msg": "a", "l_name": "All%20that%20is%20new%20this%20week", "l_url": "file%3A///etc"},
            {"id": 2, "msg": "b", "l_name": "All%20that%20is%20new%20this%20week", "l_url": "market%3A//details"},
            {"id": 3, "msg": "c%20d"}])");
    });
    // The row number doubles as the number of calls wanted: none after row 0 with its file
    // address, and one after row 1 with its market address. Both rows have the same button, so the
    // difference shows only in what reaches the phone.
    for (const size_t row : {0, 1}) {
        tapRow(row);
        EXPECT_EQ(text("VeskReadMessagePopup/mButton1"), "All that is new this week");
        tap("VeskReadMessagePopup/mButton1");
        EXPECT_EQ(desktopPhone().callsOf("javaOpenUrl").size(), row);
    }
    // This message has no l_url and therefore no button for a link. Its text is decoded, so %20
    // turns into a blank.
    tapRow(2);
    EXPECT_EQ(text("mBody"), "c d");
    EXPECT_FALSE(shown("VeskReadMessagePopup/mButton1"));
    tap("VeskReadMessagePopup/mButton2");
    // The message has to go from the screen and from the server's own list, or it would be back at
    // the next opening.
    EXPECT_EQ(rows().size(), 2u);
    EXPECT_EQ(veteran()["C11400"]["opmsg_list"].size(), 2u);
}

TEST_F(MailboxTest, AMessageIsReadInALayoutWithoutAScrollView)
{
    load();
    // The layout holds nothing but the label. Setting the message must leave the label where it
    // is, directly under the reader.
    const Ref<Node> reader = readLayoutText(R"(<layout class="VeskReadMessagePopup"><label name="mBody"/></layout>)");
    dynamic_cast<VeskReadMessagePopup&>(*reader).setMessage(0);
    EXPECT_EQ(findNamed(reader, "mBody")->parent(), reader);
}
