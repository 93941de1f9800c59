/*
 * Drives the chat window as a player would, by typing, tapping and dragging, while a practice chat
 * server records requests and speaks lines, echoes and errors. The tests compare the newest rows,
 * the text box and the recorded requests. From a row's name they move on to the profile popup,
 * whose buttons block and befriend, and end at the block list kept in the settings. Asking for new
 * requests also uses them up, so a bare call clears the record before the step under test.
 */
#include "chat/ChatRules.h"
#include "core/Format.h"
#include "data/Terms.h"
#include "engine/services/Settings.h"
#include "practice/shared/Rivals.h"
#include "tests/chat/ChatTest.h"

namespace
{
using ChatWindowTest = ChatTest;

TEST_F(ChatWindowTest, TheBoxKeepsItsTextUntilTheEchoAndSendingRestsThreeSeconds)
{
    openChat();
    chatServer().newRequests();
    tap("mSendButton");
    EXPECT_EQ(chatServer().newRequests(), Requests{});

    tap("mEditBox");
    type("hello");
    EXPECT_EQ(newest(1), "hello"); // another empire has answered since
    EXPECT_EQ(text("mEditBox"), "");

    // The single "a" shifts the three-byte characters, so boundaries lie at 1 + 3n bytes. The loop
    // ends at 301 bytes, and the 253 expected below are 1 + 84 * 3, so the message is cut between
    // characters and never inside one.
    std::string korean = "a";
    while (korean.size() < 300)
        korean += "한";
    type(korean);
    // This one request is for "hello". The long line was submitted within three seconds of it, so
    // it stays in the box until the later tap.
    EXPECT_EQ(chatServer().newRequests(), Requests{"req_user_chat"});
    wait(2);
    // Without an echo the error is the sole answer, which shows that a refused line remains in the
    // box in full, including the part that was cut from the message.
    chatServer().answers = false;
    tap("mSendButton");
    EXPECT_EQ(chatServer().last("req_user_chat")["message"], korean.substr(0, 253));
    chatServer().say("res_error", json(R"({"error_code": 4, "error_message": "flood"})"));
    frame();
    EXPECT_EQ(newest(), Terms::getChatErrorMsg(4));
    EXPECT_EQ(text("mEditBox"), korean);
}

TEST_F(ChatWindowTest, ALineThatIsStillOnItsWayIsNotSentAgain)
{
    openChat();
    const auto sent = [] { return std::ranges::count(chatServer().newRequests(), "req_user_chat"); };
    const std::string me = std::to_string(store("login.empire_id").id());
    chatServer().answers = false;
    // Uses up the requests made by opening the window, so the next call counts from here.
    sent();
    tap("mEditBox");
    type("anybody there");
    wait(4);
    tap("mSendButton");
    // typing already submitted the line and no echo came. The tap four seconds later is past the
    // rest, so it is the pending line itself that holds back a second request.
    EXPECT_EQ(sent(), 1);
    // The late echo may empty the box just when it still holds the line that was sent. Text
    // written in between must survive.
    find<TextField>("mEditBox")->setText("written meanwhile");
    chatServer().say("res_user_chat", line(me, "Me", "anybody there"));
    frame();
    EXPECT_EQ(text("mEditBox"), "written meanwhile");

    // Joining again brings the latest lines along. One's own line from this moment counts as the
    // missing echo and empties the box. The same words from 60 seconds ago are an earlier line, so
    // the box keeps its text.
    const struct {
        int ago; // 0: the server has got it, and only the echo was lost
        std::string left;
    } cases[] = {{0, ""}, {60, "again"}};
    for (const auto& one : cases) {
        find<TextField>("mEditBox")->setText("again");
        wait(4);
        tap("mSendButton");
        Json::Value joined = json(R"({"room_id": "r", "notice": "", "last_chats": []})");
        joined["current_timestamp"] = static_cast<int>(window().chatClock());
        joined["last_chats"].append(line(me, "Me", "again", one.ago));
        chatServer().say("res_join_room", joined);
        frame();
        EXPECT_EQ(text("mEditBox"), one.left);
    }
}

TEST_F(ChatWindowTest, ALineShowsItsKindSenderAndAgeAndNobodyCanForgeTheClientsOwn)
{
    openChat();
    // The name is split at its first @, and the rest stays whole as the level. The message holds
    // placeholders that must appear literally. At 115 seconds the age reads as for 60, and ten
    // seconds later, at 125, as for 120, without a new line arriving.
    hear("77", "Ace@(Lv27)@x", "%s {{name}}", 115);
    EXPECT_EQ(list(partOfNewest("mName")->text(), partOfNewest("mLevel")->text()), list("Ace", "(Lv27)@x"));
    EXPECT_EQ(partOfNewest("mTime")->text(), elpsed_time(60));
    wait(10);
    EXPECT_EQ(partOfNewest("mTime")->text(), elpsed_time(120));

    // Zero, a negative number, 2^64 - 1 (which is -1 as a signed value) and a word are no sender
    // ids, so none of these lines may appear.
    for (const char* id : {"0", "-1", "18446744073709551615", "seven"})
        hear(id, "Forger", "free crystals");
    chatServer().sendText(PracticeChat::envelope("notify_user_chat", line("78", "Al", "binary")), true);
    frame();
    EXPECT_EQ(newest(), "%s {{name}}");

    // 4294967297 is 2^32 + 1, which cut to 32 bits would be 1, the id whose lines have their own
    // colour and no name button. The full id has to be compared.
    hear("4294967297", "Fleet Command", "an impostor");
    EXPECT_TRUE(partOfNewest<Button>("mNameButton")->isVisible());
    hear("1", "Fleet Command", "the real one");
    EXPECT_FALSE(partOfNewest<Button>("mNameButton")->isVisible());
    EXPECT_EQ(partOfNewest("mChat")->color(), (Color{255, 199, 5}));
}

TEST_F(ChatWindowTest, FiftyLinesStayAndAReaderOfOlderOnesIsNotMoved)
{
    openChat();
    // Sends 51 lines, "0" to "50". The oldest drops out, so "1" is the fiftieth from the newest.
    for (int i = 0; i <= 50; ++i)
        hear("77", "Al", std::to_string(i));
    EXPECT_EQ(newest(49), "1");
    EXPECT_EQ(newest(50), "(none)");
    const Rect view = find<ScrollView>("mScroll")->worldBox();
    const Ref<Node> read = window().getLastChat(0);
    EXPECT_NEAR(middleOf(read).y + read->contentSize().height / 2, view.y + view.height, 0.5);

    // The drag starts on a name button, so it must scroll the list and not open the profile, which
    // would send A01300.
    const Point name = middleOf(findNamed(window().getLastChat(6), "mNameButton"));
    drag(name, name + Point{0, 120});
    wait(3);
    EXPECT_EQ(server.count("A01300"), 0);
    const float place = middleOf(read).y;
    hear("77", "Al", "one more");
    EXPECT_NEAR(middleOf(read).y, place, 0.5);
}

TEST_F(ChatWindowTest, ANameOpensTheProfileWhereThePlayerBlocksUnblocksAndAsksForFriendship)
{
    const Rival& other = rivals().front();
    const std::string id = std::to_string(other.id);
    openChat();
    hear(id, other.name, "first");
    tap(partOfNewest<Button>("mNameButton"));
    EXPECT_EQ(server.last("A01300").text("tid"), id);
    EXPECT_TRUE(says(other.name + " Lv." + std::to_string(other.level)));
    EXPECT_EQ(text("mRaceTxt"), term(other.race == 1 ? "empire" : "alliance"));

    tap("mBanButton");
    EXPECT_TRUE(says("Block " + other.name));
    // This row is created while the profile and the question lie above it. Closing the question
    // alone must not make its name button touchable, as the profile is still open.
    hear("77", "Al", "under two popups");
    tap("Popup2Full/mButton0");
    EXPECT_NE(whyUntouchable(partOfNewest<Button>("mNameButton")), "");
    hear(id, other.name, "blocked");
    // Blocking keeps the lines already shown and drops those that come later.
    EXPECT_EQ(newest() + ", " + newest(1), "under two popups, first");
    EXPECT_EQ(text("mBanButton"), term("button_mini_unblock"));
    tap("mBanButton");
    tap("Popup2Full/mButton0");
    hear(id, other.name, "again");
    EXPECT_EQ(newest(), "again");

    // After a refusal the button can be used again. It is disabled once a request has succeeded.
    server.refuse("A16033", "105");
    tap("mAddButton");
    tap("Popup2Full/mButton0");
    back();
    server.forget("A16033");
    tap("mAddButton");
    tap("Popup2Full/mButton0");
    const PracticeRequest asked = server.last("A16033");
    EXPECT_EQ(list(asked.text("fid"), asked.text("mode"), asked.text("f_type")), list(id, "1", "2"));
    EXPECT_FALSE(find<Button>("mAddButton")->isEnabled());
    back();
    EXPECT_EQ(whyUntouchable(partOfNewest<Button>("mNameButton")), "");
}

TEST_F(ChatWindowTest, TheProfileShowsItsFiguresAndTheButtonsThatFitItsOpener)
{
    openChat();
    const Ref<Node> ranking = create<Node>(), search = create<Node>();
    ranking->setTag(tags::VeskVSEventRanking);
    const struct {
        Node* opener;
        int empire;
        bool blocks, befriends;
    } cases[] = {{&window(), 77, true, true},
                 {&window(), 1001, false, false},
                 {ranking, 77, false, false},
                 {search, 77, false, true}};
    server.newRequests();
    for (const auto& [opener, empire, blocks, befriends] : cases) {
        // Rank 0 is shown as " 1,000+", and title -1 hides the title. Three won of four makes 75%.
        // The record has no defence figures, so both count as 0 and the rate is 0% without a
        // division by zero.
        storeTree()["C01300"] = json(R"({"record": {"rank": 0, "a_win": 3, "a_lose": 1}, "planet_point": 12345,
                                         "title": -1, "info": {"r_id": 2}})");
        storeTree()["C01300"]["info"]["e_id"] = empire;
        sharedPopups().showUserInfoPopup(opener);
        settle();
        EXPECT_EQ(std::pair(shown("mBanButton"), shown("mAddButton")), std::pair(blocks, befriends));
        EXPECT_EQ(texts("mRanking", "mPoint", "mAttack", "mDefense"),
                  list(" 1,000+", "12,345", "3  won : 1  lost (75%)", "0  won : 0  lost (0%)"));
        EXPECT_FALSE(shown("mTitleName"));
        back();
    }
    // The popup draws its figures from the stored answer and asks the server for nothing.
    EXPECT_EQ(server.newRequests(), Requests{});
}

TEST_F(ChatWindowTest, EachEmpireKeepsItsLatestHundredBlocksInTheSettings)
{
    signIn();
    setStore("login.empire_id", 42);
    session().serverId = 3;
    ChatBanList bans;
    // The 101st entry pushes out id 1, leaving 2 to 101 in slots 000 to 099. Removing 50 then
    // closes the gap, so 101 moves to slot 098 and slot 099 is written as 0. The default of -1
    // tells that zero from a missing entry.
    for (int id = 1; id <= 101; ++id)
        bans.addChatBan(id);
    bans.removeChatBan(50);
    EXPECT_FALSE(bans.isChatBanID(1));
    EXPECT_FALSE(bans.isChatBanID(50));
    EXPECT_EQ(settings().number("ban_03_42_098"), 101);
    EXPECT_EQ(settings().number("ban_03_42_099", -1), 0);

    // The server kind is part of the settings key, so the same list object must switch to other
    // entries as soon as the flag changes, and back again.
    session().testServer = true;
    EXPECT_FALSE(bans.isChatBanID(2));
    bans.addChatBan(500);
    EXPECT_EQ(settings().number("ban_test 3_42_000"), 500);
    session().testServer = false;
    EXPECT_TRUE(ChatBanList().isChatBanID(2));
    EXPECT_TRUE(bans.isChatBanID(101));
    EXPECT_FALSE(bans.isChatBanID(500));
}
} // namespace
