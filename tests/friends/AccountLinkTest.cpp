/*
 * Plays a player's switch from one sign-in provider to another through taps in the account popups,
 * and checks what reaches the server and who is connected afterwards. The fixture enters the hub
 * as a Google or Facebook player, keeps that account and then opens the popup; the tests let the
 * desktop phone or the server cooperate, cancel or refuse. The requests sent tell whether an
 * empire was moved to another account or the player merely signed in elsewhere. Fixture and popups
 * share the module manager's state.
 */
#include "bridge/VeskModuleManager.h"
#include "data/Terms.h"
#include "platform/desktop/DesktopPhone.h"
#include "tests/support/Game.h"

namespace
{
class AccountLinkTest : public GameTest
{
protected:
    // Builds the Google account by hand instead of signing in. The last newRequests() throws away
    // what the preparation has sent, so that a later comparison holds just the requests of the
    // test's own taps.
    void openAsGooglePlayer(const char* popup)
    {
        enterHub();
        const DesktopPhone::Account& google = desktopPhone().google;
        state.setGameCenterInfo(google.name, google.id + "3", google.id, google.token);
        state.mGoogleIdAtStart = google.id;
        state.choose(SignInProvider::Google);
        state.setGoogleLinkedID("4711");
        state.keepAccount();
        desktopPhone().googleKnowsPlayer = true;
        open(popup);
        server.newRequests();
    }
    // Here the user comes in as a native call, before Facebook is chosen and the account is kept.
    void openAsFacebookPlayer(const char* popup)
    {
        enterHub();
        const DesktopPhone::Account& facebook = desktopPhone().facebook;
        java().callNative("nativeModuleSetLocalUserInfo", {facebook.id, facebook.name, "", facebook.token, ""});
        state.choose(SignInProvider::Facebook);
        state.keepAccount();
        open(popup);
        server.newRequests();
    }
    /// Which providers sign in by themselves.
    std::string flags() const
    {
        // Gives a letter for each provider that has sign-in data, in the fixed order F, G, A: "G"
        // for Google alone, an empty text when nobody is connected.
        return std::string(state.hasLoginInfo() ? "F" : "") + (state.hasGameCenterConnectInfo() ? "G" : "") +
               (state.hasSignInWithAppleConnectInfo() ? "A" : "");
    }
    bool reachesTitle()
    {
        return waitUntil([&] { return find("VeskTitle"); });
    }

    VeskModuleManager& state = moduleManager();
};
} // namespace

TEST_F(AccountLinkTest, AnEmpireMovesOnlyToAnAccountWithoutOneAndAfterTheWarning)
{
    openAsGooglePlayer("VeskInfoFacebookPopup");
    tap("mButtonFacebookSelect");
    EXPECT_FALSE(find("mMsg2")->isVisible());
    EXPECT_EQ(texts("mFacebookConnectName", "mGoogleToFacebookName"),
              list(term("select_another_login"), term("select_connect_facebook")));
    tap("mButtonGoogleToFacebook");
    // Leaving the warning counts as a no, so the Facebook login must not have been called up yet.
    back();
    EXPECT_TRUE(desktopPhone().callsOf("javaFacebookLogin").empty());

    // Puts an empire on the account that this Facebook user gets, which is the id with "2" behind
    // it. The confirmed move then has to end in msg_fail_facebook, without A01003 among the
    // requests and with Google still connected.
    server.world().found(1, "Other", 2, desktopPhone().facebook.id + "2");
    tap("mButtonGoogleToFacebook");
    tap("Popup2Full/mButton1");
    EXPECT_TRUE(waitUntil([&] { return says(term("msg_fail_facebook")); }));
    EXPECT_EQ(server.newRequests(), (Requests{"A01002", "A01030"}));
    EXPECT_TRUE(state.isGuestState());
    EXPECT_EQ(flags(), "G");
    tap("Popup1Full/mButton0");

    // Once the other empire's account has a different name, the Facebook account is without one,
    // and the same taps go through to A01003.
    server.world().accounts().rename(desktopPhone().facebook.id + "2", "another");
    server.reply("A01003", {});
    tap("mButtonGoogleToFacebook");
    tap("Popup2Full/mButton1");
    ASSERT_TRUE(reachesTitle());
    // The move names the old account and then the new one: 4711 is the linked id from
    // openAsGooglePlayer, and uuid2 is the account that A01002 has just asked about.
    EXPECT_EQ(server.last("A01003").text("uuid"), "4711");
    EXPECT_EQ(server.last("A01003").text("uuid2"), server.last("A01002").text("uuid"));
    EXPECT_EQ(flags(), "F");
}

TEST_F(AccountLinkTest, ACancelledOrRefusedSwitchChangesNothing)
{
    openAsFacebookPlayer("VeskInfoFacebookPopup");
    desktopPhone().google.outcome = DesktopPhone::Outcome::Cancelled;
    // Button 0 confirms a switch, while the warning before a move is confirmed with button 1.
    const auto switchToGoogle = [&] {
        tap("mButtonGameCenterSelect");
        tap("Popup2Full/mButton0");
        wait(1);
    };
    switchToGoogle();
    EXPECT_EQ(server.newRequests(), Requests{});

    // Replacing the whole account also replaces the cancelled outcome, so this sign-in succeeds.
    // The token has to arrive unchanged although & and = separate the fields of a request.
    desktopPhone().google = {"77", "Robin", "a&b=c"};
    server.refuse("A01033", "105");
    switchToGoogle();
    EXPECT_EQ(server.last("A01033").text("token"), "a&b=c");
    // The refusal comes after Google has signed in, and still Facebook must remain the one
    // provider.
    EXPECT_EQ(flags(), "F");
    tap("Popup1Full/mButton0");

    desktopPhone().googleConnected = false;
    server.reply("A01033", {}); // whose empire is there, only a move has to know
    switchToGoogle();
    ASSERT_TRUE(reachesTitle());
    EXPECT_EQ(flags(), "G");
}

TEST_F(AccountLinkTest, AnEmpireStaysAtFacebookWhenTheSessionThereRunsOut)
{
    openAsFacebookPlayer("VeskInfoFacebookPopup");
    const std::string account = state.getUID();
    back();
    // Empty fields report that nobody is signed in at Facebook any more. The popup has to go by
    // the kept account instead.
    java().callNative("nativeModuleSetLocalUserInfo", {"", "", "", "", ""});
    open("VeskInfoFacebookPopup");
    EXPECT_EQ(text("mMsg2"), term("status_account_facebook"));

    tap("mButtonGameCenterSelect");
    EXPECT_TRUE(says(term("msg_login_another_googleplay")));
    // Button 1 declines this question, so the Google login must not be called.
    tap("Popup2Full/mButton1");
    EXPECT_TRUE(desktopPhone().callsOf("javaGoogleLogin").empty());

    tap("mButtonFacebookSelect");
    EXPECT_FALSE(shown("mButtonGoogleToFacebook")) << "it would move to whoever signs in there";
    EXPECT_EQ(state.getUID(), account);
    // Signing in again leaves the empire where it is, hence the count of zero for A01003, the
    // request that moves one.
    tap("Popup2Full/mButton0");
    ASSERT_TRUE(reachesTitle());
    EXPECT_EQ(flags(), "F");
    EXPECT_EQ(server.count("A01003"), 0);
}

TEST_F(AccountLinkTest, WhoSignsOutOfGoogleCanSignInAgain)
{
    openAsGooglePlayer("VeskInfoFacebookPopup");
    state.setAmazonAutoConnect(true); // was played here before
    tap("mButtonGameCenterSelect");
    EXPECT_EQ(flags(), "");

    // Swaps in another Google id and keeps the first for later. Signing in as 99 ends in a
    // question, and declining it leaves nobody connected.
    const std::string first = std::exchange(desktopPhone().google.id, "99");
    tap("mButtonGameCenterSelect");
    ASSERT_TRUE(waitUntil([&] { return says(term("popup_google_relogin")); }));
    tap("Popup2Full/mButton1");
    EXPECT_EQ(flags(), "");

    desktopPhone().google.id = first;
    tap("mButtonGameCenterSelect");
    ASSERT_TRUE(waitUntil([&] { return says(term("sign_out_googleplay")); }));
    EXPECT_EQ(flags(), "G");
    EXPECT_FALSE(find<Button>("mButtonGameCenterSelect")->isEnabled());
    EXPECT_EQ(server.newRequests(), Requests{});
}

TEST_F(AccountLinkTest, WhoSignsOutOfAmazonCanSignInToGoogleAndSeesWhoIsThere)
{
    enterHub();
    state.setAmazonInfo("Kim", "55", "token");
    state.choose(SignInProvider::Amazon);
    desktopPhone().googleKnowsPlayer = true;
    open("VeskInfoFacebookPopup");
    // The same button signs out of Amazon at the first tap and signs in to Google at the second.
    tap("mButtonGameCenterSelect");
    EXPECT_FALSE(state.isAmazonConnected());
    tap("mButtonGameCenterSelect");
    EXPECT_TRUE(waitUntil([&] { return says(desktopPhone().google.name); }));
    EXPECT_EQ(flags(), "G");
}

TEST_F(AccountLinkTest, AnEmpireMovesToApple)
{
    openAsGooglePlayer("VeskInfoSNSPlatformPopup");
    const std::string account = state.getGameCenterId(false);
    tap("mButtonAppleSelect");
    tap("mButtonGoogleToFacebook");
    EXPECT_TRUE(says(term("warning_convert_facebook")));
    tap("Popup2Full/mButton1");
    // Plays the phone's answer by hand. The Apple data has to be set before the callback runs,
    // since the callback goes on with it.
    state.setSignInWithAppleInfo("pie", "token");
    state.runFuncCallback();
    ASSERT_TRUE(waitUntil([&] { return flags() == "A"; }));
    EXPECT_EQ(server.count("A01072"), 1);
    // A01071 has to name both sides: the old Google account as uuid and the Apple id as aid.
    EXPECT_EQ(list(server.last("A01071").text("uuid"), server.last("A01071").text("aid")), list(account, "pie"));
    EXPECT_TRUE(reachesTitle());
}
