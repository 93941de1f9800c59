/*
 * Takes the chat window through signing in, joining, changing rooms and losing the connection.
 * Opening sends a login, the reply's rooms of the player's race become the channels, and a joined
 * room unlocks writing; refusals, sign-outs and hang-ups undo this, and the next opening starts
 * again from what is left. newRequests() hands over what was asked since its last call, so it is
 * also called just to forget earlier requests. With answers off the scripted server keeps quiet
 * and the test says each reply itself. The last test uses a practice server and real sockets
 * instead.
 */
#include "bridge/VeskModuleManager.h"
#include "chat/ChatRules.h"
#include "core/Features.h"
#include "data/Terms.h"
#include "tests/chat/ChatTest.h"

#include <thread>

namespace
{
using ChatConnectionTest = ChatTest;
using Mood = ScriptedChat::Mood;

/// A login reply with so many rooms of the first race, after one of the second.
Json::Value loginWith(int rooms)
{
    Json::Value reply = json(R"({"user_id": "me", "user_name": "Me", "rooms": []})");
    // Starts at -1 so that a room of the other race, r-1, leads the list. A client that did not
    // sort by race would join it, and loginWith(0) is a login without any room for race 1.
    for (int i = -1; i < rooms; ++i) {
        Json::Value& room = reply["rooms"].append(json(R"({"name": "", "user_count": 0, "max_user_count": 9})"));
        room["id"] = "r" + std::to_string(i);
        room["type"] = i < 0 ? "empire2" : "empire1";
    }
    return reply;
}

TEST_F(ChatConnectionTest, OpeningSignsInAndJoinsAndOpeningAgainOnlyResumes)
{
    enterHub();
    // The race is changed in the server's empire and in the client's store, so that both agree on
    // it.
    changeEmpire([](Empire& empire) { empire.info()["user"]["r_id"] = 2; });
    setStore("info.user.r_id", 2);
    setStore("info.user.e_name", "Ace%20One");
    setStore("info.level.cur", 7);
    setStore("login.key", "secret-key");
    moduleManager().at(SignInProvider::Amazon).id = "amazon-id";
    // The login carries the key, and neither the output nor the log may show it.
    testing::internal::CaptureStdout();
    openChat();
    EXPECT_EQ(testing::internal::GetCapturedStdout().find("secret-key"), std::string::npos);
    EXPECT_FALSE(logged("secret-key"));

    EXPECT_EQ(chatServer().addresses, Requests{"ws://127.0.0.1:20080"});
    EXPECT_EQ(chatServer().newRequests(), (Requests{"req_login", "req_join_room"}));
    // The name goes out decoded, %20 as a space, with the level hung on as @(Lv7). Other clients
    // cut that part off again for display.
    EXPECT_EQ(chatServer().last("req_login"),
              json(R"-({"uuid": "amazon-id", "user_name": "Ace One@(Lv7)", "empire_id": "1001", "version": "31400",
                        "access_token": "secret-key", "country_code": "en"})-"));
    EXPECT_EQ(chatServer().last("req_join_room")["room_id"], "room2-0");
    EXPECT_EQ(text("VeskChatPopup/mTitle"), term("title_chat_race2"));
    EXPECT_TRUE(says("You have joined Channel 1"));
    EXPECT_TRUE(says("Welcome to the practice galaxy"));
    EXPECT_TRUE(says("minerals"));
    EXPECT_TRUE(canWrite());

    back();
    EXPECT_FALSE(popups().hasPopup());
    // The window is closed but the connection is not, so this line has to be there at the next
    // opening without a new request.
    hear("77", "Al", "while you were away");
    openChat();
    EXPECT_EQ(chatServer().newRequests(), Requests{});
    EXPECT_TRUE(says("while you were away"));
    EXPECT_TRUE(canWrite());
}

TEST_F(ChatConnectionTest, ALookElsewhereCostsNeitherTheConnectionNorTheLines)
{
    openChat();
    hear("77", "Al", "before");
    engine().pause();
    engine().resume();
    settle();
    // Joining again would have put its greeting below this line.
    EXPECT_EQ(newest(), "before");
    EXPECT_TRUE(canWrite());
}

TEST_F(ChatConnectionTest, TheFirstChannelIsTheLanguagesWithinTheRoomsThatExist)
{
    enterHub();
    setStore("info.user.r_id", 1);
    session().languageIndex = 2;
    chatServer().answers = false;
    openChat();
    chatServer().newRequests();
    // There is a room, but of the other race: nothing is joined, opening again asks nothing, and
    // writing stays locked.
    chatServer().say("res_login", loginWith(0));
    back();
    openChat();
    EXPECT_EQ(chatServer().newRequests(), Requests{});
    EXPECT_FALSE(find<Button>("mSendButton")->isEnabled());
    EXPECT_FALSE(find<TextField>("mEditBox")->isEnabled());

    chatServer().say("res_login", loginWith(5));
    chatServer().say("res_join_room",
                     json(R"({"user_name": "Me", "room_id": "r4", "notice": "Hi", "last_chats": [7]})"));
    frame();
    // Five rooms go from r0 to r4, and the last is the one joined here.
    EXPECT_EQ(chatServer().last("req_join_room")["room_id"], "r4");
    EXPECT_EQ(text("mChannelButton"), term("channel_05"));
    EXPECT_EQ(newest(), "Hi"); // a malformed history costs nothing else
    EXPECT_TRUE(canWrite());

    EXPECT_EQ(firstChannel(session().serverId, 0), 4);
    rememberChannel(32, 3);
    EXPECT_EQ(firstChannel(32, 1), 6);
    chatServer().newRequests();
    // One below the range, the channel the player is already in, and one past the end: none of
    // them may leave the room.
    for (const int channel : {-1, 4, 5})
        window().chat_change_room(channel);
    EXPECT_EQ(chatServer().newRequests(), Requests{});
}

TEST_F(ChatConnectionTest, ThePickerLeavesOneRoomForAnother)
{
    openChat();
    chatServer().newRequests();
    tap("mChannelButton");
    // The current channel cannot be chosen again. Buttons count from 0 and titles from 1, so
    // mChannel9 is channel 10.
    EXPECT_FALSE(find<Button>("mChannel0")->isEnabled());
    EXPECT_EQ(find<Button>("mChannel9")->title(), term("channel_10"));
    back();
    EXPECT_EQ(chatServer().newRequests(), Requests{});

    tap("mChannelButton");
    tap("mChannel6");
    // Leaving has to go out before joining. The lines of the old room go with it.
    EXPECT_EQ(chatServer().newRequests(), (Requests{"req_leave_room", "req_join_room"}));
    EXPECT_TRUE(says("You have joined Channel 7"));
    EXPECT_TRUE(says("안녕하세요"));
    EXPECT_FALSE(says("minerals"));
}

TEST_F(ChatConnectionTest, AFullChannelSaysSoAndLeavesAllOthersOpen)
{
    const auto refuse = [](int code) {
        chatServer().say("res_error", json(R"({"error_message": "", "error_code": )" + std::to_string(code) + "}"));
    };
    enterHub();
    setStore("info.user.r_id", 1);
    chatServer().answers = false;
    tap("onChatClicked");
    chatServer().newRequests();
    refuse(2);
    // Time enough for a retry, which must not come.
    wait(6);
    EXPECT_EQ(list(newest(), newest(1)), list(Terms::getChatErrorMsg(2), term("chat_join_progress")));
    EXPECT_EQ(chatServer().newRequests(), Requests{}) << "a refused sign-in waits for the next opening";
    back();
    tap("onChatClicked");
    EXPECT_EQ(chatServer().newRequests(), Requests{"req_login"});

    chatServer().say("res_login", loginWith(0));
    refuse(3); // though there is none
    // The rooms are r0 to r2, and the first one tried turns out to be full.
    chatServer().say("res_login", loginWith(3));
    refuse(3);
    frame();
    EXPECT_EQ(newest(), Terms::getChatErrorMsg(3));
    EXPECT_FALSE(find<Button>("mSendButton")->isEnabled());
    back();
    tap("onChatClicked");
    EXPECT_EQ(chatServer().last("req_join_room")["room_id"], "r1"); // no longer the one that is full
    chatServer().say("res_join_room", json(R"({"room_id": "r1"})"));
    settle();

    tap("mChannelButton");
    tap("mChannel2");
    // The old room has been left by the time the new one refuses, so the player is in neither.
    // Channel 1 must be open again, although the current channel is normally locked in the picker.
    chatServer().say("res_leave_room", json("{}"));
    refuse(3);
    settle();
    EXPECT_EQ(newest(), Terms::getChatErrorMsg(3));
    tap("mChannelButton");
    tap("mChannel1"); // back to where the player was
    EXPECT_EQ(chatServer().last("req_join_room")["room_id"], "r1");
}

TEST_F(ChatConnectionTest, WhomTheServerHasSignedOffJoinsAgainAtTheNextOpening)
{
    openChat();
    // The same code that refuses a sign-in reaches a player who has already joined, and takes the
    // right to write away.
    chatServer().say("res_error", json(R"({"error_code": 2, "error_message": ""})"));
    frame();
    EXPECT_FALSE(canWrite());
    back();
    openChat();
    EXPECT_TRUE(canWrite());
}

TEST_F(ChatConnectionTest, AFailedAttemptSaysSoAndTheNextOpeningTriesAgain)
{
    chatServer().mood = Mood::Unreachable;
    openChat();
    EXPECT_EQ(newest(), term("chat_jon_fail"));
    // The failure is the one line in the list.
    EXPECT_EQ(newest(1), "(none)");
    back();

    // One attempt however often it is opened, and its time runs out with the window closed.
    chatServer().mood = Mood::Silent;
    const double begun = serverTime;
    for (int i = 0; i < 2; ++i) {
        openChat();
        tap("mCloseButton2");
    }
    // One address for the unreachable server and one for both openings on the silent one.
    EXPECT_EQ(chatServer().addresses.size(), 2u);
    EXPECT_EQ(newest(), term("chat_join_progress"));
    ASSERT_TRUE(waitUntil([] { return newest() == term("chat_jon_fail"); }));
    EXPECT_NEAR(serverTime - begun, 9.5, 0.6);

    chatServer().mood = Mood::Helpful;
    openChat();
    EXPECT_TRUE(canWrite());
}

TEST_F(ChatConnectionTest, ALostConnectionOrOwnSignOutClosesTheWindowWithItsPopups)
{
    openChat();
    tap("mChannelButton");
    // The rest of this line never comes. What was received of it must not spoil the first line of
    // the next connection.
    chatServer().sendText("{\"half a line");
    chatServer().hangUp();
    settle();
    EXPECT_FALSE(popups().hasPopup());
    openChat();
    EXPECT_TRUE(canWrite());

    tap(partOfNewest<Button>("mNameButton"));
    tap("mBanButton");
    // The connection goes while the question about the ban is open. The question stays, and the
    // yes given afterwards still blocks the player.
    chatServer().hangUp();
    settle();
    tap("Popup2Full/mButton0"); // what was confirmed holds all the same
    const int blocked = store("C01300.info.e_id").integer();
    EXPECT_TRUE(window().isChatBanID(blocked));
    // Lifted again, so that the rest of the test meets the same player unblocked.
    window().removeChatBan(blocked);
    openChat();

    tap(partOfNewest<Button>("mNameButton"));
    chatServer().say("notify_logout", json(R"({"user_id": "somebody else"})"));
    settle();
    EXPECT_TRUE(shown("VeskChatUserInfoPopup"));
    // The player's own id, unlike the one before, closes the window and the profile above it.
    chatServer().say("notify_logout", json(R"({"user_id": "user3"})"));
    settle();
    EXPECT_FALSE(popups().hasPopup());
    chatServer().newRequests();
    openChat();
    EXPECT_EQ(chatServer().newRequests(), (Requests{"req_login", "req_join_room"}));
    // Three connections: the first opening and one after each of the two hang-ups. The sign-out
    // kept the line open, so the login went over the old one.
    EXPECT_EQ(chatServer().addresses.size(), 3u);

    chatServer().say("notify_logout", json("{}")); // that names nobody
    settle();
    EXPECT_FALSE(popups().hasPopup());
    // Closing the chat's own popups by their tag alone would take this one along.
    popups().addModalPopup(create<Popup>(89, 0)); // of another feature, with the profile's tag
    chatServer().hangUp();
    settle();
    EXPECT_TRUE(popups().hasPopup(tags::VeskChatUserInfoPopup));
}

TEST_F(ChatConnectionTest, ATickerConnectsUnseenAndTheTitleHangsUpEvenOnAnAttempt)
{
    enterHub();
    int updates = 0;
    const Callback<> ticker(runningScene(), [&] { ++updates; });
    VeskChatPopup::setTickerBoard(ticker);
    settle();
    hear("77", "Al@(Lv3)", "attack now");
    // The line heard while no ticker is set adds nothing to the count, but setting one again calls
    // it at once, which makes three.
    EXPECT_EQ(updates, 2);
    // The level part of the name is cut off for display.
    EXPECT_EQ(list(window().getLastChat(0)->senderName(), newest()), list("Al", "attack now"));
    VeskChatPopup::clearTickerBoard();
    hear("77", "Al", "unheard");
    VeskChatPopup::setTickerBoard(ticker);
    EXPECT_EQ(updates, 3);
    EXPECT_FALSE(popups().hasPopup());

    features::disconnectChat();
    EXPECT_FALSE(VeskChatPopup::current()) << "the next player would find what was being written";
    chatServer().newRequests();
    VeskChatPopup::setTickerBoard(ticker);
    // Comes before the attempt has got anywhere. Nothing may be sent even once everything has
    // settled.
    features::disconnectChat();
    settle();
    EXPECT_EQ(chatServer().newRequests(), Requests{});

    VeskChatPopup::setTickerBoard(ticker);
    settle();
    EXPECT_TRUE(VeskChatPopup::current());
    engine().stop();
    EXPECT_FALSE(VeskChatPopup::current()) << "a phone may keep the process, and the others would see the player there";
}

/// Another player, who has only a socket.
struct Neighbour : Object {
    void ask(const std::string& name, const std::string& data)
    {
        socket->send(PracticeChat::envelope(name, json(data)));
    }
    // Sends all three without waiting for replies, so the server has to take them in order: the
    // line needs the room, and the room needs the login.
    void onOpen(WebSocket*)
    {
        ask("req_login", R"-({"user_name": "Bo@(Lv2)", "empire_id": "1002"})-");
        ask("req_join_room", R"({"room_id": ")" + room + R"("})");
        ask("req_user_chat", R"({"message": "Привет!"})");
    }
    // Everything received is strung together, and the test searches it for the text it expects.
    void onMessage(WebSocket*, const WebSocket::Message& message) { heard += message.text; }
    Ref<WebSocket> socket = create<WebSocket>();
    std::string room, heard;
};

TEST_F(ChatConnectionTest, TwoPlayersInOneRoomReadEachOtherThroughRealSockets)
{
    enterHub();
    // Takes the scripted server away, so that the chat opens real sockets.
    standInForChat(nullptr);
    PracticeServer practice({});
    practice.setListener(
        std::make_shared<PracticeChat>(std::bind_front(&PracticeServer::send, &practice), [] { return 1000000; }));
    ASSERT_TRUE(practice.listen());
    session().chatAddress = "ws" + practice.address().substr(4);
    const auto soon = [&](const std::function<bool()>& holds) {
        // Real sockets need real time, while the game's frames pass faster than that, so each look
        // is preceded by a short sleep.
        return waitUntil([&] { return std::this_thread::sleep_for(std::chrono::milliseconds(5)), holds(); });
    };
    openChat();
    ASSERT_TRUE(soon([] { return window().isJoined(); }));

    const Ref<Neighbour> neighbour = create<Neighbour>();
    // The room the player is put into at first, channel 0 of his race.
    neighbour->room = "room" + store("info.user.r_id").text() + "-0";
    neighbour->socket->onOpen = Callback(neighbour.get(), &Neighbour::onOpen);
    neighbour->socket->onMessage = Callback(neighbour.get(), &Neighbour::onMessage);
    neighbour->socket->open(session().chatAddress);
    EXPECT_TRUE(soon([] { return newest() == "Привет!"; }));
    tap("mEditBox");
    type("你好");
    EXPECT_TRUE(soon([&] { return neighbour->heard.find("你好") != std::string::npos; }));
    // The player's own line comes back from the server as well, and is shown to him too.
    EXPECT_TRUE(soon([] { return newest() == "你好"; }));
}
} // namespace
