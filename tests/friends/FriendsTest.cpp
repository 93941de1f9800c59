/*
 * Works through the friends popup and its neighbours for gifts, requests, referrals and sponsors
 * as a player would, and compares requests, shown texts and stored values. A test prepares the
 * scripted server or the desktop phone where it needs to, opens a popup by name and waits until
 * its content has arrived, since lists come with a reply. newRequests() hands over the requests
 * since its last call, so a call whose result is dropped marks where the part to be checked
 * begins. Where time matters to the server, serverTime is moved on by hand.
 */
#include "bridge/VeskModuleManager.h"
#include "core/Requests.h"
#include "data/Terms.h"
#include "engine/controls/ScrollView.h"
#include "engine/controls/TextField.h"
#include "friends/VeskFriendPopup.h"
#include "friends/VeskFriendPopupOne.h"
#include "friends/list/VeskFriendPopupGiftPopup.h"
#include "hero/HeroRecord.h"
#include "platform/desktop/DesktopPhone.h"
#include "tests/support/Fork.h"
#include "tests/support/Game.h"

namespace
{
class FriendsTest : public GameTest
{
protected:
    // The friends' pictures lie at the scripted server's own address, so loading them needs no
    // network outside the test.
    FriendsTest() { desktopPhone().friendList = DesktopPhone::friendsWithPicturesAt(ScriptedServer::kAddress); }

    // The id is the tag of a tab in the container, and what can be tapped is that tab's child with
    // tag 1.
    void tapTab(int id) { tap(find("mTabContainer")->childByTag(id)->childByTag(1)); }
    // Copies the pointers of the rows as they are now. Rows that are added or removed later need
    // another call.
    std::vector<Node*> rows(const std::string& list) const
    {
        const auto& children = find<ScrollView>(list)->container()->children();
        return {children.begin(), children.end()};
    }
    // A row that doesn't exist throws, because of at(), and a node of another kind gives null.
    Button* rowButton(const std::string& list, int row, const char* name) const
    {
        return dynamic_cast<Button*>(findNamed(rows(list).at(row), name));
    }
    /// Opens the list with a hero at hand, and starts the round of gifts.
    void startRound()
    {
        // The gift popup is opened first because that fetches the heroes. A failed wait leaves
        // just this helper, not the test that has called it.
        open("VeskFriendPopupGiftPopup");
        ASSERT_TRUE(waitUntil([&] { return shown("mHeroImg"); }));
        back();
        tap("mSendAllButton");
        server.newRequests();
        tap("mButtonConfirm");
    }
};
} // namespace

TEST_F(FriendsTest, ALinkedPlayerWaitsForThePhonesFriendsButNeverForGood)
{
    open("VeskFriendPopup-facebook");
    ASSERT_TRUE(waitUntil([&] { return says("Wolfsbane (Mara Quill)"); }));
    EXPECT_TRUE(says("(2/30"));
    EXPECT_TRUE(says("(5/20"));
    auto* picture = find<Sprite>("mKakaoImg");
    // The downloaded picture may have any size of its own, so the size from before is kept to see
    // that the new texture doesn't stretch the row.
    const Size size = picture->contentSize();
    EXPECT_TRUE(waitUntil([&] { return picture->texture()->path().starts_with("http"); }));
    EXPECT_EQ(picture->contentSize().width, size.width);

    back();
    desktopPhone().friends = DesktopPhone::Outcome::Silent;
    // Takes away the list that the first visit has left. With a silent phone the popup then has no
    // friends to send, and A16043 has to go out without f_list instead of waiting on.
    moduleManager().mFriendList = Json::nullValue;
    tap("mMenuAlly");
    ASSERT_TRUE(waitUntil([&] { return shown("mFindButton"); }));
    settle();
    EXPECT_EQ(whyDeaf(), "");
    EXPECT_FALSE(server.last("A16043").fields.contains("f_list"));
}

TEST_F(FriendsTest, ATabThatIsChosenBeforeThePhoneAnswersStays)
{
    open("VeskFriendPopupGiftPopup"); // fetches the heroes
    back();
    back();
    moduleManager().setFaceBookId(desktopPhone().facebook.id + "2");
    desktopPhone().friends = DesktopPhone::Outcome::Silent;
    tapAt(middleOf(find("mMenuAlly")));
    wait(1);
    requestStatus({&session(), [] {}}); // another answer takes the waiting indicator away
    // The tab is chosen while the phone still owes its answer. When the waiting ends, the popup
    // must not jump to another tab and take the gift popup with it.
    tapTab(VeskFriendPopup::kFriends);
    tap("mSendAllButton");
    wait(12);
    server.newRequests();
    tap("mButtonConfirm");
    settle();
    // The first request after the tap is the gift, which shows that the confirm button was still
    // there and still worked.
    EXPECT_EQ(server.newRequests().at(0), "A16005");
}

TEST_F(FriendsTest, RowsComeInFivesAndAnEmptyListSaysSo)
{
    server.change("A16031", [](Json::Value& body) {
        Json::Value& list = body["data"]["friend_list"];
        // Fills the list up to 12 with copies of the third friend, which gives two full steps of
        // five rows and a rest of two.
        while (list.size() < 12)
            list.append(Json::Value(list[2]));
        // One second decides here: 86399 seconds ago is less than a whole day and reads as today,
        // while 86400 is exactly one day and reads "1 d ago".
        list[0]["login"] = body["info"]["time"].asInt64() - 86399;
        list[0]["drill"] = 0;
        list[1]["login"] = body["info"]["time"].asInt64() - 86400;
    });
    open("VeskFriendPopup");
    ASSERT_TRUE(waitUntil([&] { return shown("VeskFriendPopupOne"); }));
    wait(1);
    EXPECT_EQ(rows("mScroll").size(), 5);
    EXPECT_EQ(text("mTime"), term("time_today"));
    EXPECT_EQ(dynamic_cast<Label*>(findNamed(rows("mScroll")[1], "mTime"))->text(), "1 d ago");
    EXPECT_EQ(text("mBtnL"), term("next_day"));
    auto* list = find<ScrollView>("mScroll");
    // Scrolling is what brings the next rows: 5 at first, 10 after this move, and all 12 after the
    // next one. The last row then has to stand at the very bottom, at y = 0.
    list->setOffset(list->offset() + Point{0, 120});
    wait(1);
    EXPECT_EQ(rows("mScroll").size(), 10);
    list->setOffset({});
    wait(1);
    EXPECT_EQ(rows("mScroll").size(), 12);
    EXPECT_EQ(rows("mScroll").back()->position().y, 0);

    server.reply("A16031", json(R"({"friend_list": []})"));
    // The empty reply takes effect with the next A16031, so the tab is left and chosen again to
    // have the list fetched anew.
    tapTab(VeskFriendPopup::kReferral);
    tapTab(VeskFriendPopup::kFriends);
    EXPECT_TRUE(shown("mNoFriendNode"));
    EXPECT_FALSE(find<Button>("mSendAllButton")->isEnabled());
}

TEST_F(FriendsTest, AFriendIsRemovedOrDrilledUnlessTheGalaxyIsClosed)
{
    open("VeskFriendPopup");
    tap("onBtnDeleteClicked");
    server.newRequests();
    tap("Popup2Full/mButton0");
    // The list is fetched again after the removal, and the friend's name must be gone from it.
    EXPECT_EQ(server.newRequests(), (Requests{"A16037", "A16031"}));
    EXPECT_FALSE(says("Wolfsbane"));

    // Pretends to be in galaxy 3 and remembers the own one. The taps below are refused with error
    // 347 by the game itself, so no request may leave.
    const int home = std::exchange(session().serverId, 3);
    const std::vector<std::function<void()>> taps{
        [this] { tap("mBtnL"); },
        [this] { tap("mSendAllButton"); },
        [this] { tapTab(VeskFriendPopup::kReferral); },
        [this] { tapTab(VeskFriendPopup::kRequests); },
    };
    for (const auto& refused : taps) {
        refused();
        EXPECT_TRUE(says(errorText("347")));
        // Closes the message, which would otherwise lie over the next button.
        back();
    }
    EXPECT_EQ(server.newRequests(), Requests{});

    session().serverId = home;
    tap("mBtnL");
    // Back in the own galaxy the same button works again and names the friend of the first row.
    EXPECT_EQ(server.last("A16038").text("tid"), "9024");
    back();
    EXPECT_TRUE(shown("mMenuAlly"));
    EXPECT_FALSE(shown("VeskFriendPopup"));
}

TEST_F(FriendsTest, AGiftNeedsAHeroAndIsReturned)
{
    open("VeskFriendPopup");
    tap("mBtnR");
    EXPECT_FALSE(find<Button>("mButtonConfirm")->isEnabled());
    tap("mButtonHeroAssign");
    ASSERT_TRUE(waitUntil([&] { return shown("mScrollView/VeskHeroOneSmall"); }));
    settle();
    tapAt(middleOf(find("mScrollView/VeskHeroOneSmall")));
    ASSERT_TRUE(waitUntil([&] { return !shown("VeskHeroSelect"); }));
    ASSERT_TRUE(waitUntil([&] { return shown("mHeroImg"); }));

    // After a refusal the button stays disabled for a while even though the message has been
    // closed. That is why the test waits before it lets the server accept and tries again.
    server.refuse("A16005", "105");
    tap("mButtonConfirm");
    back();
    EXPECT_FALSE(find<Button>("mButtonConfirm")->isEnabled());
    wait(5);
    server.forget("A16005");
    tap("mButtonConfirm");
    EXPECT_EQ(server.last("A16005").text("a_id"), "9010");
    // The hero that goes with the gift is also the one remembered in the store for the next time.
    EXPECT_EQ(server.last("A16005").number("h_id"), store(VeskFriendPopupGiftPopup::kRememberedHero).number());
    EXPECT_TRUE(says("Wolfsbane has received"));
    tap("VeskActionPopup/mConfirmButton");
    EXPECT_TRUE(shown("VeskActionHeroPopup"));
    EXPECT_EQ(text("mBtnR"), term("next_day"));

    const int gifts = store("ntf.gift").integer();
    // The friend's gift in return comes with time: the clock goes on by 61 seconds, and A01200
    // then has to raise the stored count by one.
    serverTime += 61;
    offers().send_A01200();
    settle();
    EXPECT_EQ(store("ntf.gift").integer(), gifts + 1);
}

TEST_F(FriendsTest, ARoundGoesByIdAndKeepsALevelUpForItsEnd)
{
    // The ids are out of order on purpose, and 4 differs in its gift value. The round has to visit
    // 3, 5 and 7 and leave out 4, which gives "357".
    server.reply("A16031", json(R"({"friend_list": [{"id": 7, "gift": 1}, {"id": 3, "gift": 1}, {"id": 4, "gift": 2},
                                                    {"id": 5, "gift": 1, "name": "Ash%20Crown"}]})"));
    std::string visited, told;
    server.change("A16005", [&](Json::Value& body) {
        // The text is read while a request is being answered, so it tells of the gift before it.
        // The last one read belongs to 7 and therefore speaks of 5, whose %20 has become a space.
        told = text("mProgressDesc");
        visited += server.last("A16005").text("a_id");
        body["err"] = "100";
        // Starts from the info in the store, so that the reply changes nothing besides the hero's
        // level.
        body["info"] = storeTree()["info"];
        body["info"]["hero_level"] = json("[{}]");
        // The level follows the number of gifts: 76, 77 and 78. The popup has to wait for the end
        // of the round and the last value has to win.
        body["info"]["hero_level"][0]["cur"] = 75 + static_cast<int>(visited.size());
    });
    startRound();
    ASSERT_TRUE(waitUntil([&] { return shown("VeskHeroLevelup"); }));
    EXPECT_EQ(visited, "357");
    EXPECT_EQ(told, "Ash Crown has received your gift.");
    EXPECT_EQ(server.newRequests().back(), "A16031");
    EXPECT_EQ(heroAt(0)("level.cur").text(), "78");
}

TEST_F(FriendsTest, AStoppedRoundSendsNoMoreAndAwaitsTheGiftUnderWay)
{
    startRound();
    // From here on replies are held back. The next gift is sent but stays unanswered, which is the
    // moment at which the round is stopped.
    server.hold();
    const int sent = server.count("A16005");
    ASSERT_TRUE(waitUntil([&] { return server.count("A16005") > sent; }));
    server.newRequests();
    popups().closeFront();
    wait(2);
    EXPECT_FALSE(shown("VeskFriendPopupGiftProgressPopup"));
    // While the gift is unanswered, neither another gift nor the friends' list may be asked for.
    EXPECT_EQ(server.newRequests(), Requests{});
    server.release();
    EXPECT_TRUE(waitUntil([&] { return shown("VeskMissionCompletePopup"); })) << "told once the round is over";
    wait(2);
    // The released answer ends the round: the list is fetched once, and no further A16005 follows.
    EXPECT_EQ(server.newRequests(), Requests{"A16031"});
}

TEST_F(FriendsTest, ARefusedRoundWaitsToBeStopped)
{
    server.refuse("A16005", "105");
    startRound();
    wait(3);
    back();
    tap("onButtonStopClicked");
    // A single request means that the round hasn't gone on after the refusal and that stopping it
    // asks for nothing.
    EXPECT_EQ(server.newRequests(), Requests{"A16005"});
    EXPECT_FALSE(shown("VeskFriendPopupGiftProgressPopup"));
}

TEST_F(FriendsTest, RequestsAreAnsweredAndSuggestionsAsked)
{
    enterHub();
    // The middle id isn't a number and would break the list it is written into. It has to be left
    // out, so f_list holds 20018 and 5 as plain numbers.
    const std::string friends =
        R"([{"user_id": "20018", "nickname": "Екатерина Константинова"}, {"user_id": "1]}"}, {"user_id": "5"}])";
    moduleManager().setFriendInfo(friends, "");
    open("VeskFriendPopupGameRequestAdd");
    ASSERT_TRUE(waitUntil([&] { return shown("mAddScroll/mBtnR"); }));
    EXPECT_EQ(server.last("A16043").text("f_list"), base64_encode(R"({"f_list":[20018,5]})"));
    // Puts the last A16033 into one text of player, mode and type, such as "9031 2 1", so that one
    // comparison covers the three.
    const auto asked = [&] {
        const PracticeRequest last = server.last("A16033");
        return last.text("fid") + " " + last.text("mode") + " " + last.text("f_type");
    };

    tap(rowButton("mRequestScroll", 1, "mBtnL"));
    EXPECT_EQ(asked(), "9031 2 1");
    // The answered row still counts among the three until the popup is confirmed. After that 9022
    // and 9033 are left, and the loop takes the first row twice.
    EXPECT_EQ(rows("mRequestScroll").size(), 3);
    tap("VeskActionPopup/mConfirmButton");
    for (const char* expected : {"9022 3 2", "9033 3 2"}) {
        tap("mRequestScroll/mBtnR");
        EXPECT_EQ(asked(), expected);
    }
    EXPECT_TRUE(shown("mNoRequestGroup"));

    tap("mAddScroll/mBtnR");
    // The suggestion goes with the phone's friend 20018, whose name has to follow in brackets with
    // its Cyrillic letters whole.
    EXPECT_NE(text("Popup2Full/mBodyText").find("(Екатерина Константинова)"), std::string::npos);
    tap("Popup2Full/mButton0");
    EXPECT_EQ(asked(), "9018 1 1");
    EXPECT_FALSE(rowButton("mAddScroll", 0, "mBtnR")->isEnabled());
    serverTime += 61;
    VeskFriendPopup::current()->selectTab(VeskFriendPopup::kFriends);
    settle();
    EXPECT_EQ(store("C16031.friend_list").size(), 9);
}

TEST_F(FriendsTest, OnlyANumberThatFitsIsSearched)
{
    open("VeskFriendPopupGameRequestAdd");
    ASSERT_TRUE(waitUntil([&] { return shown("mAddScroll/mBtnR"); }));
    // Nothing, a letter among digits, a negative number, and 2147483648, which is one more than a
    // signed 32-bit number can hold. None of them may reach the server.
    for (const char* typed : {"", "12a", "-5", "2147483648"}) {
        find<TextField>("mEditBox")->setText(typed);
        tap("mFindButton");
    }
    EXPECT_EQ(server.count("A01300"), 0);
    find<TextField>("mEditBox")->setText("");
    find<TextField>("mEditBox")->startEditing();
    // Typing goes through the keyboard's way and searches without a tap on the button. The leading
    // zeros must be gone from the number that is sent.
    type("009003");
    settle();
    EXPECT_EQ(server.last("A01300").text("tid"), "9003");
    EXPECT_TRUE(shown("VeskChatUserInfoPopup"));
    EXPECT_FALSE(find<Button>("mFindButton")->isEnabled());
}

TEST_F(FriendsTest, ReferredPlayersShowTheirStepsAndAnInvitationNeedsTheLink)
{
    server.reply("A16051", json(R"({"sponsor_list": [{"id": 5, "name": "A%20b", "level": 35, "paid": 0}]})"));
    open("VeskFriendPopupReferral");
    ASSERT_TRUE(waitUntil([&] { return says("A b"); }));
    std::string marks;
    // Makes one sign per step, so that a failure shows the whole row at once. A player of level 35
    // has steps 1 to 3 checked, which gives "-xxx--".
    for (int step = 0; step < 6; ++step)
        marks += shown("mChecked" + std::to_string(step)) ? "x" : "-";
    EXPECT_EQ(marks, "-xxx--");

    tap("onInviteButtonClicked");
    EXPECT_TRUE(says(term("popup_go_account")));
    back();
    // The id alone makes the player count as linked. The same button then calls the phone's
    // invitation instead of the question about the account.
    moduleManager().setFaceBookId("12");
    tap("onInviteButtonClicked");
    EXPECT_EQ(desktopPhone().callsOf("javaFacebookShowFriendInvite").size(), 1);
}

TEST_F(FriendsTest, AGuestIsLedToThePlayersInfoAndComesBackToAFreeHub)
{
    open("VeskFriendPopupReferral");
    tap("onInviteButtonClicked");
    tap("Popup2Full/mButton0");
    ASSERT_TRUE(waitUntil([&] { return says("Carrow (#1001)"); }));
    EXPECT_FALSE(popups().hasPopup());
    back();
    EXPECT_FALSE(popups().hasPopup());

    open("VeskFriendPopupFBConnect");
    tap("onBtnConnectClicked");
    ASSERT_TRUE(waitUntil([&] { return shown("VeskInfoFacebookPopup"); }));
    settle();
    back();
    // Two steps back are needed, one for each screen that was opened on the way. Afterwards
    // nothing may be left that keeps the hub from answering.
    back();
    EXPECT_TRUE(shown("mMenuAlly"));
    EXPECT_FALSE(popups().hasPopup());
    EXPECT_EQ(whyDeaf(), "");
}

TEST_F(FriendsTest, AReferrerIsNamedOnceForCrystals)
{
    open("VeskReferralSelectPopup-nobody");
    EXPECT_TRUE(says("galaxy I, Meridian"));
    tap("onDetailButtonClicked");
    ASSERT_TRUE(waitUntil([&] { return shown("VeskFriendPopupReferral"); }));
    settle();
    back();

    open("VeskReferralSelectPopup");
    // The credit is read before the copies are made, so both cases measure their gain from the
    // same number.
    const int64_t crystals = store("info.user.credit").number();
    ASSERT_TRUE(waitUntil([&] { return shown("VeskReferralSelectOne"); }));
    tap(find("VeskReferralSelectOne")->children().back());
    EXPECT_EQ(server.last("A16043").text("opt"), "1");
    for (const bool isLost : {false, true}) {
        // A referrer can be named once, so each case runs in a copy of the game that begins before
        // the tap. What the copy has seen comes back as one text, since its other changes stay
        // with it.
        const std::string told = inACopy([&] {
            if (isLost)
                server.fail("A16050"); // after it was done
            tap("Popup2Full/mButton0");
            const int64_t paid = store("info.user.credit").number() - crystals;
            return server.last("A16050").text("f_id") + " " + text("VeskActionPopup/mNum") + " " +
                   std::to_string(paid) + (shown("mNotifyReferral") ? " asks again" : "");
        });
        // Player 9010 is named, the popup tells of 50 crystals and the credit has grown by 50,
        // whether the reply arrives or is lost. A repeated question would add "asks again".
        EXPECT_EQ(told, "9010 50 50") << isLost;
    }
}

TEST_F(FriendsTest, TheSponsorsBoardMarksAndAnnouncesItsSteps)
{
    server.reply("A12930", json(R"({"step": 1200, "step2": 3, "step3": 2, "step4": 1})"));
    open("VeskAllySponsor");
    ASSERT_TRUE(waitUntil([&] { return shown("VeskWarPointClearRewardPopup"); }));
    // The number gets a separator for its thousands. Of the steps below, the second is marked as
    // ended and the third isn't.
    EXPECT_EQ(text("mMySponsorNum"), "1,200");
    EXPECT_TRUE(shown("mSponsor2/mEndNode"));
    EXPECT_FALSE(shown("mSponsor3/mEndNode"));
}
