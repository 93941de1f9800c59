/*
 * Checks what the game remembers about who is signed in, and when it forgets it. Most tests start
 * a provider call through moduleFunc(), let the scripted phone answer through the native methods,
 * and then look at the manager's accounts, tokens and callbacks. Others cover the stored access
 * token, the friend list, the way back to the title and a second game in the same process. Answers
 * come some frames after the call, so a test has to let time pass before it looks.
 */
#include "core/HttpGet.h"
#include "core/Requests.h"
#include "engine/services/Files.h"
#include "hub/VeskGameMain.h"
#include "platform/PublisherKit.h"
#include "start/screens/WaysIn.h"
#include "tests/platform/PhoneTest.h"

#include <filesystem>
#include <thread>

namespace
{
using enum SignInProvider;

// Adds up the answers it gets, so a callback that runs twice reads "yesyes" and can't pass for
// one.
struct Asker : Object {
    void succeeded() { heard += "yes"; }
    void failed() { heard += "no"; }
    std::string heard;
};

class SignInStateTest : public PhoneTest
{
protected:
    SignInStateTest() { load(); }

    /// The outcome of a provider call.
    std::string ask(int code)
    {
        // Held until the end of the function, because a callback whose target is gone does not run
        // and nothing would be heard.
        const Ref<Asker> asker = create<Asker>();
        manager.moduleFunc(code, asker.get(), &Asker::succeeded, &Asker::failed);
        // Nothing may be heard before the first frame. Callers rely on the callback coming after
        // moduleFunc() has returned.
        EXPECT_EQ(asker->heard, "") << "a phone answers later";
        wait(0.5f);
        return asker->heard;
    }
    // Reads the file itself, so the tests see what rests on the disk and not what the settings
    // hold in memory.
    std::string storedSettings() { return files().read(files().writablePath() + "settings.json").value_or(""); }
};
} // namespace

TEST_F(SignInStateTest, ProvidersReportTheirAccountsBeforeTheCallbackRuns)
{
    EXPECT_EQ(ask(kFacebookInit), "yes");
    EXPECT_EQ(manager.mModuleState, kModuleReady);
    EXPECT_EQ(ask(kFacebookLogin), "yes");
    EXPECT_EQ(manager.mModuleState, kModuleFacebook);
    // The manager puts a digit behind the phone's id, "2" for Facebook and "5" for Google below,
    // while Amazon's id stays as it is.
    EXPECT_EQ(manager.getFaceBookId(), phone.facebook.id + "2");
    EXPECT_EQ(manager.getFaceBookUserName(), "Robin Vale(Commander)");
    EXPECT_EQ(manager.getAccessToken(), phone.facebook.token);

    phone.googleKnowsPlayer = true;
    EXPECT_EQ(ask(kGoogleLogin), "yes");
    EXPECT_EQ(newCalls("javaGoogleLogin"), Calls{{"no"}});
    EXPECT_EQ(manager.getGameCenterId(false), phone.google.id + "5");
    EXPECT_EQ(manager.at(Google).token, phone.google.token);
    EXPECT_TRUE(manager.isGoogleConnected());

    // A cancelled login has to leave the provider unconnected, and a later one has to succeed all
    // the same.
    phone.amazon.outcome = Cancelled;
    EXPECT_EQ(ask(kAmazonLogin), "no");
    EXPECT_FALSE(manager.isAmazonConnected());
    phone.amazon.outcome = Succeeds;
    EXPECT_EQ(ask(kAmazonLogin), "yes");
    EXPECT_EQ(manager.at(Amazon).id, phone.amazon.id);
    EXPECT_EQ(manager.at(Amazon).name, phone.amazon.name);
    EXPECT_EQ(manager.getAccessToken(), "") << "another provider ends Facebook's token";

    manager.setGameCenterAutoConnect(true);
    // Google signs out from Java's side, without a call by the game. Token, connection and the
    // stored link must all go, even though connecting by itself was switched on just before.
    java().callNative("nativeGoogleLogout");
    EXPECT_TRUE(manager.mGoogleSignedOut);
    EXPECT_TRUE(manager.at(Google).token.empty());
    EXPECT_FALSE(manager.isGoogleConnected());
    EXPECT_FALSE(manager.hasGameCenterConnectInfo());
    EXPECT_FALSE(logged("-token"));
}

TEST_F(SignInStateTest, OneAnswerRunsOneCallbackOnceAndNoneOfATargetThatIsGone)
{
    Ref<Asker> asker = create<Asker>();
    manager.moduleFunc(kAppleLogin, asker.get(), &Asker::succeeded, &Asker::failed);
    // Neither this call nor the one with code 0 brings a callback, and they must not push out the
    // one that still waits.
    manager.moduleFunc(kGoogleLogout);
    manager.moduleFunc(0, {}, {});
    // The first answer uses the callback up. The second success and the failure find nothing to
    // run, so the asker hears a single "yes".
    for (const char* native :
         {"nativeModuleRunFuncCallback", "nativeModuleRunFuncCallback", "nativeModuleRunFailFuncCallback"})
        java().callNative(native);
    EXPECT_EQ(asker->heard, "yes");

    manager.moduleFunc(kFacebookLogin, asker.get(), &Asker::succeeded);
    // The target goes before the phone answers. The login must still be taken in, only without
    // running the callback.
    asker = nullptr;
    wait(0.5f);
    EXPECT_TRUE(manager.isFacebookConnected());
}

TEST_F(SignInStateTest, AFacebookLoginWithoutAnIdSignsOut)
{
    // Both stand for a missing id: the empty text, and "(null)" as a printed null pointer reads.
    for (const char* id : {"", "(null)"}) {
        // Puts the manager into a signed-in state first, so that the checks below show it being
        // undone.
        manager.setFacebookAutoLogin(true);
        manager.mModuleState = kModuleFacebook;
        java().callNative("nativeModuleSetLocalUserInfo", {id, "A", "B", "token", "code"});
        EXPECT_EQ(newCalls("javaFacebookLogout").size(), 1u);
        // Joined into one text, which is empty only if all three are.
        EXPECT_EQ(manager.getAccessToken() + manager.getCode() + manager.getFaceBookId(), "");
        EXPECT_FALSE(manager.hasLoginInfo());
        EXPECT_EQ(manager.mModuleState, kModuleNone);
    }
}

TEST_F(SignInStateTest, TheAccountIsThatOfTheFirstProviderSignedIn)
{
    // With no provider signed in, the device takes the place of an account.
    EXPECT_EQ(manager.getUID(), session().deviceId);
    const std::pair<SignInProvider, const char*> risingRank[] = {{Apple, "apple"}, {Dmm, "dmm"},       {Qsdk, "qsdk"},
                                                                 {Ysdk, "kit"},    {Amazon, "amazon"}, {Google, ""},
                                                                 {Facebook, "id"}};
    // The providers are added from the lowest rank to the highest and none is removed, so the
    // newest has to win each time. Google wins over Amazon even while its account is still empty.
    for (const auto& [provider, account] : risingRank) {
        manager.at(provider).id = "id";
        // Facebook's own id serves as the account, so there is none to keep.
        if (provider != Facebook)
            manager.keepAccountOf(provider, account);
        EXPECT_EQ(manager.getUID(), account);
    }
    // The account was kept for channel 0, where the settings still have it. Under channel 5 the
    // same id has no link.
    manager.mQsdkChannelNum = 5;
    EXPECT_EQ(manager.getQsdkLinkedID("id"), "") << "each channel has its own link";
    EXPECT_EQ(settings().text("qsdk_quest_idid0"), "qsdk");
}

TEST_F(SignInStateTest, AnotherGoogleAccountThanAtTheStartIsNoticed)
{
    const auto changedBy = [&](const char* id) {
        java().callNative("nativeModuleSetGoogleLoginInfo", {id, "", ""});
        return manager.mGoogleAccountChanged;
    };
    // Without an id from the start there is nothing to differ from.
    EXPECT_FALSE(changedBy("1"));
    manager.mGoogleIdAtStart = "1";
    EXPECT_TRUE(changedBy("2"));
    // Each answer is compared with the id at the start, so going back to "1" clears the mark that
    // "2" has set.
    EXPECT_FALSE(changedBy("1"));
}

TEST_F(SignInStateTest, TheAccessTokenNeverRestsInTheClear)
{
    settings().setText("key_access_token", "of an old installation");
    // Reading a token stored as plain text returns it and at the same time replaces it on the disk
    // with a sealed one. The next check finds no trace of the old text there, and after loading
    // again the sealed form still opens.
    EXPECT_EQ(manager.getAccessToken(), "of an old installation");
    EXPECT_EQ(storedSettings().find("old installation"), std::string::npos);
    settings().load();
    EXPECT_EQ(manager.getAccessToken(), "of an old installation");

    using std::filesystem::perms;
    const std::string key = files().writablePath() + "storage.key";
    // Whoever can read this key can open the token, so only the file's owner may.
    EXPECT_EQ(std::filesystem::status(key).permissions(), perms::owner_read | perms::owner_write);

    const std::string sealed = settings().text("key_access_token");
    // One text is two characters too short, one two too long, and one was never sealed. Each must
    // give an empty token, not a damaged one or a crash.
    for (const std::string& spoilt : {sealed.substr(0, sealed.size() - 2), sealed + "00", std::string("sealed:x")}) {
        settings().setText("key_access_token", spoilt);
        EXPECT_EQ(manager.getAccessToken(), "");
    }
}

TEST_F(SignInStateTest, AFullDiskKeepsNobodyFromSigningIn)
{
    // A folder with something in it takes the place of the key file, so no key can be written. The
    // login still works from memory, and the token must not fall back to plain text in the
    // settings.
    std::filesystem::create_directories(files().writablePath() + "storage.key/full");
    EXPECT_EQ(ask(kFacebookLogin), "yes");
    EXPECT_EQ(manager.getAccessToken(), phone.facebook.token);
    EXPECT_EQ(storedSettings().find(phone.facebook.token), std::string::npos);
}

TEST_F(SignInStateTest, FriendsAreLookedUpAndUploaded)
{
    signIn();
    ask(kFacebookLogin);
    // The 3 is not a friend at all and the last entry has no name. Neither may spoil the rest of
    // the list.
    phone.friendList = R"([{"user_id":"7","nickname":"Ann","profile_image_url":"http://a","message_blocked":true,
                            "friend_nickname":"An"}, 3, {"user_id":"8"}])";
    ask(kFacebookGetFriendInfo);
    std::string found;
    // Kinds 0 and 6 name no field and add only their bar. Kinds 1 to 5 give name, picture,
    // blocked, the friend's own nickname and blocked again, which makes the text below.
    for (int kind = 0; kind <= 6; ++kind)
        found += manager.getFriendInfoFacebookID("7", kind, kind % 2) + "|";
    EXPECT_EQ(found, "|Ann|http://a|true|An|true||");
    EXPECT_EQ(manager.getFriendInfoFacebookID("9", 5, true), "");
    ask(kAmazonLogin);
    manager.choose(Amazon);
    EXPECT_EQ(manager.encodedFriendIds(), "") << "the next player has others";

    const Ref<Asker> asker = create<Asker>();
    manager.setFriendInfo(std::string(R"([{"user_id":"7"},{"user_id":"8"}])"), std::string());
    manager.moduleFunc(kAppleLogin, asker.get(), &Asker::succeeded);
    // The upload is refused, yet the waiting callback still hears "yes", so a failed friend list
    // does not stop whoever waits for it. The ids go out as numbers, 7 and 8, though they came as
    // texts.
    server.refuse("A16032", "101");
    manager.sendFriendInfo();
    settle();
    EXPECT_EQ(server.last("A16032").text("f_list"), base64_encode(R"({"f_list":[7,8]})"));
    EXPECT_EQ(asker->heard, "yes");

    // A failed look-up must also clear the friends known before.
    phone.friends = Fails;
    ask(kFacebookGetFriendInfo);
    EXPECT_EQ(manager.getFriendInfoFacebookID("7", 5, true), "");
}

TEST_F(SignInStateTest, JavaSendsThePlayerBackToTheTitleFromAnyDepth)
{
    enterHub();
    // A second scene lies on top of the hub, so the way back has to clear the whole stack and not
    // just the top.
    director().push(create<Scene>());
    frame();
    manager.at(Qsdk).id = "kept";
    manager.setGoogleLinkedID("link");
    java().callNative("nativeModuleGoTitle", {2});
    // The login is dropped at once, while the title needs a frame or two to appear.
    EXPECT_TRUE(store("login").empty());
    frame(2);
    EXPECT_TRUE(manager.getTitleLayer());
    EXPECT_EQ(director().stackSize(), 1);
    EXPECT_TRUE(VeskGameMain::mbIsFirstEnter);
    EXPECT_EQ(manager.getGoogleLinkedID() + manager.at(Qsdk).id, "kept");

    // With 2 the Qsdk account was kept, and with 1 it is forgotten.
    java().callNative("nativeModuleGoTitle", {1});
    frame(2);
    EXPECT_EQ(manager.at(Qsdk).id, "");
    const Scene* title = runningScene();
    frame(5);
    EXPECT_EQ(runningScene(), title) << "it goes there once";
}

/// A phone may end the game at any time and start the next one in the same process.
TEST_F(SignInStateTest, ANewGameOfTheProcessBeginsAfresh)
{
    // Leaves as much as possible unfinished when the game ends: a failed request that would be
    // repeated, a pause, a purchase that waits for its crystals, a way to the title and running
    // automatic battles. None of it may reach the next game.
    enterHub();
    server.fail("A16031");
    requestFriendList({runningScene(), [](const Reply&) {}}); // would be asked again
    wait(1);
    engine().pause();
    java().callNative("nativeRequestBuyItemQsdk", {"1", "1", "Crystals,3001"});
    java().callNative("nativeModuleGoTitle", {2});
    repeatBattle().startAutoWar();
    engine().stop();
    // Has to outlive the engine's use of it, which is why the test stops the engine itself at the
    // end.
    VeskApplication next;
    ASSERT_TRUE(engine().start(next, {.draws = false, .window = false}));
    // The phone may send the new game away and back before it has loaded anything.
    engine().pause();
    engine().resume();
    server.newRequests();
    // Long enough for a leftover request or scene change to show itself, but short of the title,
    // which is awaited below.
    wait(2.4f);
    EXPECT_EQ(server.newRequests(), Requests()) << "for the last game's empire";
    EXPECT_FALSE(manager.getTitleLayer()) << "without texts and tables";

    ASSERT_TRUE(waitUntil([this] { return manager.getTitleLayer(); }));
    EXPECT_FALSE(repeatBattle().autoWarOn);
    EXPECT_TRUE(signInAtOnce(ScriptedServer::kAddress, [this] { frame(); }));
    openByName(kHubWayIn);
    wait(2);
    EXPECT_TRUE(shown("VeskGameMain"));
    // An empty answer means that nothing keeps the hub from hearing touches.
    EXPECT_EQ(whyDeaf(), "");
    engine().stop();
}

TEST_F(SignInStateTest, TheKitsAnswersAreTakenOnTheMainThread)
{
    manager.initYsdkModule();
    YSDKApi& kit = *YSDKApi::getInstance();
    const auto notify = [&](const kit::LoginResult& result) {
        const std::string before = manager.at(Ysdk).id;
        // The kit answers on a thread of its own. Joining it makes sure the answer has been given,
        // and the account must still be the old one until the next frame takes it over.
        std::thread([&] { kit.userListener->OnLoginNotify(result); }).join();
        EXPECT_EQ(manager.at(Ysdk).id, before);
        frame();
    };
    // Of several tokens the right one is chosen by its kind and not by its place: here kind 3,
    // though 5 comes first, and for QQ below kind 1, though 2 comes first.
    notify({.ret = 0, .platform = kit::kWeChat, .openId = "friend", .tokens = {{5, "later"}, {3, "spoken"}}});
    EXPECT_EQ(manager.at(Ysdk).id + " " + manager.at(Ysdk).token, "friend spoken");
    notify({.ret = 0, .platform = kit::kQQ, .openId = "me", .tokens = {{2, "pay"}, {1, "secret"}, {4, "other"}}});
    EXPECT_EQ(manager.at(Ysdk).id + " " + manager.at(Ysdk).token, "me secret");
    EXPECT_EQ(manager.getYsdkChannelNum(), 2);
    EXPECT_FALSE(logged("secret"));

    notify({.ret = 1, .flag = 2002, .platform = kit::kQQ});
    EXPECT_EQ(manager.at(Ysdk).id, "me") << "a failure without a message changes nothing";
    // This failure has a message: the player is told, and the account of the earlier login is
    // dropped.
    notify({.ret = 1, .flag = 1002, .platform = kit::kQQ});
    EXPECT_EQ(newCalls("showYsdkToastTips"), Calls{{"QQ登录失败，请重试"}});
    EXPECT_EQ(manager.at(Ysdk).id, "");

    for (const int flag : {3301, 3302, 3303})
        kit.userListener->OnWakeupNotify({.flag = flag});
    frame();
    // Three wake-ups make two calls, so one of them asks nothing of the phone. The test stops here
    // if the number is wrong, since the next line reads both entries.
    ASSERT_EQ(phone.calls().size(), 2u);
    EXPECT_EQ(phone.calls()[0].method + " " + phone.calls()[1].method, "letUserLogout showDiffLogin");
}
