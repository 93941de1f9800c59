/*
 * Drives the title from the first launch to the hub: the terms, the chooser of accounts, the
 * providers' logins, the list of galaxies and what can interrupt them. Tests script the server and
 * the phone, tap as a player does, and compare the requests with what is shown. Two tables carry
 * the later tests: kRoads follows a provider's lookup, link and login, and kMishaps breaks a step
 * and demands a button that leads on. newRequests() starts afresh with each call, so its place in
 * a test decides what a comparison covers.
 */
#include "core/Tags.h"
#include "data/Terms.h"
#include "engine/controls/ScrollView.h"
#include "engine/services/Files.h"
#include "platform/TrackingKit.h"
#include "startup/DeviceId.h"
#include "tests/title/TitleTest.h"
#include "title/VeskTitleServerPopup.h"

#include <filesystem>
#include <set>

using FirstLaunchTest = GameTest;

TEST_F(FirstLaunchTest, LeadsThroughTermsGuestAndServerToTheHubAndOnceMore)
{
    launch();
    java().callNative("nativeModuleGoTitle", {2});
    frame(2);
    EXPECT_FALSE(find("VeskTitle")) << "its texts aren't read yet";
    ASSERT_TRUE(waitUntil([&] { return shown("VeskTos"); }));
    tapAt(middleOf(find("VeskTos/mButton0"))); // meant for the title, where the button has just appeared
    back();
    EXPECT_TRUE(shown("VeskTos"));
    // The early tap must not have got through to the title, where it would have started a Google
    // login.
    EXPECT_TRUE(desktopPhone().callsOf("javaGoogleLogin").empty());
    tap("VeskTos/mButton0");

    // The first round picks a galaxy by hand, while the second finds it marked as last visited,
    // which mDesc shows.
    for (const bool again : {false, true}) {
        SCOPED_TRACE(again ? "again" : "first");
        tap("mButtonGuestSelect");
        server.newRequests();
        tap("Popup2Full/mButton1");
        EXPECT_EQ(shown("mDesc"), again);
        if (!again)
            tap("VeskTitleServerPopupOne/mBackBtn");
        tap("mButtonConfirm");
        ASSERT_EQ(runningScene()->tag(), tags::kHub);

        Requests asked = server.newRequests();
        // Cuts off what is asked later. Were there fewer than three, resize() would fill up with
        // empty entries and the comparison would fail.
        asked.resize(3);
        EXPECT_EQ(asked, (Requests{"A01030", "A01200", "A01120"}));
        EXPECT_EQ(server.last("A01030").text("uuid"), session().deviceId);
        EXPECT_EQ(server.last("A01120").text("key"), "practice");
        EXPECT_EQ(server.last("A01120").text("version"), "31400");
        EXPECT_EQ(settings().text("empire_id"), "1001");
        EXPECT_EQ(tracking().userId, "1001");
        java().callNative("nativeModuleGoTitle", {2});
    }
    EXPECT_FALSE(logged("://"));
}

TEST_F(FirstLaunchTest, AGuestIsToldWhenTheDeviceCantRememberThem)
{
    // A directory that isn't empty takes the name of the file to be written, so saving the
    // settings must fail.
    std::filesystem::create_directories(files().writablePath() + "settings.json.new/full"); // no room for the file
    load();
    settings().setFlag("key_tos_agree", true);
    moduleManager().goTitle();
    wait(4);
    tap("mButtonGuestSelect");
    EXPECT_TRUE(says(term("warning_guest_not_kept")));
}

TEST_F(TitleTest, AsksOnlyEnglishAndKoreanPlayersForTheTermsAndEndsWhenTheyDisagree)
{
    settings().remove("key_tos_agree");
    // The last row has to be one that asks for the terms, because the scrolling below works on the
    // popup that it leaves open.
    for (const auto& [language, googleDecided, asked] :
         {std::tuple{3, false, false}, {0, true, true}, {1, false, true}}) {
        session().languageIndex = language;
        moduleManager().setGPLUSAutoConnect(googleDecided);
        showTitle();
        EXPECT_EQ(shown("VeskTos"), asked) << language;
        EXPECT_EQ(shown("VeskTitleSignInPopup"), !asked) << language;
    }

    auto* terms = find<ScrollView>("mBodyScroll");
    const Point middle = middleOf(find("VeskTos"));
    EXPECT_EQ(terms->offset().y, terms->lowestOffset().y);
    // Three drags of 200 take the text to its end, and the wait lets it come to rest, so the
    // offset must equal the limit exactly.
    for (const auto& [way, end] : {std::pair{200.0f, terms->highestOffset()}, {-200.0f, terms->lowestOffset()}}) {
        for (int i = 0; i < 3; ++i)
            drag(middle, middle + Point{0, way});
        wait(2);
        EXPECT_EQ(terms->offset().y, end.y) << "the text doesn't rest at its end";
    }

    tapAt(middleOf(find("mButtonCancel")));
    EXPECT_TRUE(director().isEnding());
    EXPECT_FALSE(settings().flag("key_tos_agree"));
}

TEST_F(TitleTest, TheBackKeySaysNoToTheGuestWarningAndToQuitting)
{
    showTitle();
    tap("mButtonGuestSelect");
    tap("Popup2Full/mButton0"); // sign in after all
    tap("mButtonGuestSelect");
    // Back stands for no at each question: the guest isn't signed in, hence no A01030, and the
    // game doesn't end until mButton1 is tapped.
    back();
    EXPECT_FALSE(popups().hasPopup());
    EXPECT_EQ(server.count("A01030"), 0);

    back();
    EXPECT_TRUE(says(term("msg_quit_game")));
    back();
    EXPECT_FALSE(popups().hasPopup());
    EXPECT_FALSE(director().isEnding());
    back();
    tap("Popup2Full/mButton1");
    EXPECT_TRUE(director().isEnding());
}

TEST_F(TitleTest, ASecondChooserReplacesTheFirstAndKeepsTheTitleDeaf)
{
    phone.googleKnowsPlayer = true;
    showTitle();
    // Opens a second chooser while the one from showTitle() is up. One tap on its button must
    // leave no popup, so the first has to be gone.
    moduleManager().getTitleLayer()->signIn().showSignInPopup();
    settle();
    EXPECT_TRUE(shown("mGuestNode"));
    EXPECT_NE(whyUntouchable(find("mButtonFacebookLogin")), "");
    tap("VeskTitleSignInPopup/mButton1");
    EXPECT_FALSE(popups().hasPopup());
    EXPECT_EQ(startButton(), "mButtonFacebookInit");
}

TEST_F(TitleTest, WhoChoosesAnAccountIsntSignedInByItselfToAnother)
{
    // Without a guest's empire the title doesn't ask whether to take one along, so a tap on a
    // provider leads straight to its sign-in.
    loseGuestEmpire();
    moduleManager().setFacebookAutoLogin(true);
    moduleManager().goTitle();
    // After half a second the automatic Facebook login hasn't begun yet; the chooser that opens
    // now must keep it from starting at all.
    wait(0.5f);
    find<VeskTitle>("VeskTitle")->signIn().showSignInPopup(); // before the title has decided
    wait(2);
    tap("mButtonGameCenterSelect");
    wait(4);
    EXPECT_EQ(moduleManager().chosen(), SignInProvider::Google);
    EXPECT_TRUE(phone.callsOf("javaFacebookLogin").empty());
}

TEST_F(TitleTest, OneAccountSignsInAtATime)
{
    loseGuestEmpire();
    moduleManager().setFacebookAutoLogin(true);
    phone.facebook.outcome = Outcome::Cancelled;
    showTitle();
    phone.facebook.outcome = Outcome::Succeeds;
    // Google answers after 70 seconds, but within 62 the title gives up waiting and offers a
    // button again. Facebook then signs in, and the 10 seconds below carry the test past 70, so
    // the late answer must change nothing.
    phone.delay = 70;
    tap("mButtonGameCenterLogin");
    ASSERT_EQ(phone.callsOf("javaGoogleLogin").size(), 2u);
    EXPECT_FALSE(shown("mButtonGameStart") || shown("mButtonFacebookInit"));
    wait(62);
    phone.delay = 0.1f;
    tap(startButton());
    ASSERT_TRUE(reaches("VeskTitleServerPopup"));
    wait(10); // until Google answers after all
    EXPECT_EQ(all<VeskTitleServerPopup>().size(), 1u);
    EXPECT_EQ(moduleManager().chosen(), SignInProvider::Facebook);
}

TEST_F(TitleTest, StartLeadsWhoIsSignedInBackToTheGalaxiesAndThenToOtherAccounts)
{
    loseGuestEmpire();
    showTitle();
    tap("mButtonGameCenterSelect");
    // The first start after closing the list reopens it, the second goes on to the chooser. The
    // assertion at the top of the second round holds because the first ended at the list.
    for (const char* next : {"VeskTitleServerPopup", "VeskTitleSignInPopup"}) {
        ASSERT_TRUE(reaches("VeskTitleServerPopup"));
        tap("VeskTitleServerPopup/onButtonCloseClicked");
        tap(startButton());
        EXPECT_TRUE(reaches(next));
    }
}

TEST_F(TitleTest, ASentAwayGameStaysWithTheTestServer)
{
    // Outside the test server the login gets 153, on it 100. The first sign-in thus takes two
    // requests and the second, already there, one: three in all.
    server.change("A01030", [this](Json::Value& body) { body["err"] = session().testServer ? "100" : "153"; });
    showTitle();
    signInAsGuest();
    EXPECT_TRUE(shown("VeskTitleServerPopup"));
    showTitle();
    signInAsGuest();
    EXPECT_EQ(server.count("A01030"), 3);
    EXPECT_EQ(server.last("A01030").path, "/test/veskglo_php/_login_lib/_login_fb.php");
}

TEST_F(TitleTest, ALostAnswerIsAskedForAgainWithoutAnotherChoice)
{
    // Each call closes the notice of the last failure, forgets the requests so far and starts
    // again, so front() afterwards is what the start button asked first.
    const auto tryAgain = [this] {
        tap("Popup1Full/mButton0"); // the server isn't answering
        server.newRequests();
        tap("mButtonGameStart");
    };
    showTitle();
    server.fail("A01030");
    signInAsGuest();
    tryAgain();
    EXPECT_EQ(server.newRequests().front(), "A01030");
    server.forget("A01030");
    tryAgain();
    server.fail("A01200");
    tap("mButtonConfirm"); // the galaxy
    tryAgain();
    EXPECT_EQ(server.newRequests().front(), "A01200");
    // A galaxy that has failed on the repeat, too, isn't insisted on; the list comes back instead.
    tryAgain();
    EXPECT_TRUE(shown("VeskTitleServerPopup")) << "another galaxy may answer";
    server.forget("A01200");
    tap("mButtonConfirm");
    EXPECT_TRUE(reachesHub());
}

TEST_F(TitleTest, WhatTheStoreHandsOverAtTheTitleIsBookedInTheHub)
{
    showTitle();
    // The purchase arrives before anybody plays, so the game has to keep it until the hub is
    // there, where one A12700 books it.
    java().callNative("nativeRequestBuyItem", {"practice-1", "m", 3001, "s", "{}"});
    signInAsGuest();
    tap("mButtonConfirm");
    ASSERT_TRUE(reachesHub());
    EXPECT_TRUE(waitUntil([this] { return server.count("A12700") == 1; }));
}

TEST_F(TitleTest, FacebookWaitsForTheNetwork)
{
    moduleManager().setFacebookAutoLogin(true);
    phone.online = false;
    showTitle();
    // The first tap meets a phone still offline and brings the notice again; the second goes on to
    // Facebook without a new choice.
    tap("Popup1Full/mButton0");
    phone.online = true;
    tap("Popup1Full/mButton0");
    tap("mButtonConfirm");
    EXPECT_EQ(server.last("A01030").text("uuid"), phone.facebook.id + "2");
}

TEST_F(TitleTest, ALinkBegunWhileTheTitleWaitsForItsProviderLeavesAStartButton)
{
    moduleManager().setAmazonAutoConnect(true);
    // Amazon doesn't answer, so the title is still waiting, as mMsg shows, when the link to
    // Facebook begins and is given up.
    phone.amazon.outcome = Outcome::Silent;
    phone.facebook.outcome = Outcome::Cancelled;
    showTitle();
    ASSERT_TRUE(shown("mMsg"));
    tap("mButtonFacebookLogin");
    tap("mButtonGlueAccount");
    back();
    EXPECT_NE(startButton(), "");
}

TEST_F(TitleTest, ALoginThatANewTitleHasOvertakenGoesNoFurther)
{
    showTitle();
    server.hold();
    // This login belongs to the old title. Its answer is held until the new one stands, and must
    // then open nothing there.
    moduleManager().getTitleLayer()->signIn().gameLogin();
    showTitle();
    server.release();
    settle();
    EXPECT_FALSE(shown("VeskTitleServerPopup"));
}

/// A battle that was left for the title would leave the title, too, and the game would end.
TEST_F(TitleTest, AStepThatWaitsForNoticesIsNotTakenInTheNextGame)
{
    bool isTaken = false;
    news().setPostProcessCallback({&session(), [&isTaken] { isTaken = true; }});
    showTitle();
    signInAsGuest();
    tap("mButtonConfirm");
    ASSERT_TRUE(reachesHub());
    wait(5);
    EXPECT_FALSE(isTaken);
}

TEST_F(TitleTest, APublishersKitThatTellsOfASignInTwiceLeadsToOneHub)
{
    loseGuestEmpire();
    showTitle();
    // One galaxy with an empire on it is entered without asking, so both reports lead towards the
    // hub.
    server.change("A01041", [](Json::Value& body) {
        body["data"]["server_list"].resize(1);
        body["data"]["server_list"][0]["empire_id"] = Json::Int64{kVeteran};
    });
    for (int times = 0; times < 2; ++times) {
        moduleManager().setYsdkInfo("open", "token", 1);
        moduleManager().moduleYsdkLoginComplete();
        frame();
    }
    ASSERT_TRUE(reachesHub());
    // The reference keeps the first hub alive, so a second scene can't get the same address and
    // pass for it.
    const Ref<Scene> hub = runningScene();
    wait(5);
    EXPECT_EQ(runningScene(), hub);
}

/// Else he would play the guest's empire, and what he founds or buys there would be his.
TEST_F(TitleTest, APublishersKitThatReportsItsUserWhileTheGuestEntersShowsHisOwnGalaxies)
{
    enum { kChooses, kEnters, kWatchesTheFilm };
    // The film round comes last, since it takes the guest's empire away and the other two need it.
    for (const int guest : {kChooses, kEnters, kWatchesTheFilm}) {
        SCOPED_TRACE(guest);
        if (guest == kWatchesTheFilm)
            loseGuestEmpire();
        showTitle();
        signInAsGuest();
        // The film doesn't end by itself; nativeOnRemoveVideo ends it after the publisher's user
        // has arrived, when the guest's way must not go on.
        phone.video = Outcome::Silent;
        if (guest != kWatchesTheFilm)
            server.hold();
        if (guest != kChooses)
            tap("mButtonConfirm"); // the galaxy
        moduleManager().setYsdkInfo("open", "token", 1);
        moduleManager().moduleYsdkLoginComplete();
        java().callNative("nativeOnRemoveVideo", {1});
        server.release();
        wait(5);
        EXPECT_EQ(all<VeskTitleServerPopup>().size(), 1u);
        EXPECT_EQ(store("login.empire_id").id(), 0);
        tap("VeskTitleServerPopup/onButtonCloseClicked");
        EXPECT_NE(startButton(), "");
    }
}

TEST_F(TitleTest, AChooserThatOpensDuringALookupLeavesNoStartButtonUnderTheGalaxies)
{
    showTitle();
    server.hold();
    moduleManager().setYsdkInfo("open", "token", 1);
    moduleManager().moduleYsdkLoginComplete();
    moduleManager().getTitleLayer()->signIn().showSignInPopup();
    // During the held lookup the chooser brings a start button back; the arriving galaxies must
    // hide it again.
    EXPECT_TRUE(shown("mButtonFacebookInit"));
    server.release();
    ASSERT_TRUE(reaches("VeskTitleServerPopup"));
    EXPECT_FALSE(shown("mButtonFacebookInit") || shown("mButtonGameStart"));
}

TEST_F(TitleTest, FacebookMayStartTwiceInEachSignIn)
{
    loseGuestEmpire();
    showTitle();
    // Facebook's own answer is too far off to matter, so the callback sent by hand is what makes
    // the game try again. The second round shows that the count starts anew with each sign-in.
    phone.delay = 100;
    for (const char* signIn : {"first", "after one that was broken off"}) {
        SCOPED_TRACE(signIn);
        phone.forgetCalls();
        press(runningScene(), "mButtonFacebookSelect");
        ASSERT_TRUE(waitUntil([this] { return !phone.callsOf("javaFacebookInit").empty(); }));
        java().callNative("nativeModuleRunFuncCallback"); // and it still isn't ready
        EXPECT_EQ(phone.callsOf("javaFacebookInit").size(), 2u);
        moduleManager().getTitleLayer()->signIn().showSignInPopup();
        wait(1);
    }
}

TEST_F(TitleTest, AGoogleAccountWithoutAnIdLeavesThePlayerAGuest)
{
    java().callNative("nativeModuleSetGoogleLoginInfo", {"", "", ""});
    showTitle();
    signInAsGuest();
    // An empty id must not count as a Google account: the guest login goes out alone, with no
    // lookup before it.
    EXPECT_EQ(server.newRequests(), Requests{"A01030"});
}

// --- Each provider's road ---

namespace
{
// Holds characters that mean something in a form or URL. Unescaped, the ampersand would cut the
// value after the a, and a second decoding would turn %41 into A.
const std::string kToken = "a&b+c #d\n=%41";

struct Road {
    const char* name;
    std::function<void()> signIn;
    // What the first sign-in asks, ending with the login itself, which the test reads with back().
    Requests first;
    const char *page, *idField, *id;
    // What a repeated login asks. Google and Amazon need their login alone then, because the
    // linked id is known.
    Requests later;
};
void PrintTo(const Road& road, std::ostream* out)
{
    *out << road.name;
}

TitleSignIn& titleSignIn()
{
    // Fetched on each call, since showTitle() puts up a new title. There has to be one.
    return moduleManager().getTitleLayer()->signIn();
}

// clang-format off
const Road kRoads[] = {
    {"Facebook", [] { press(runningScene(), "mButtonFacebookSelect"); },
     {"A01030", "A01030"}, "fb", "uuid", "10002000300042", {"A01030"}},
    {"Google", [] { press(runningScene(), "mButtonGameCenterSelect"); },
     {"A01030", "A01033", "A01032", "A01033", "A01031"}, "ggl", "gid", "108204860001", {"A01031"}},
    {"Amazon", [] { titleSignIn().gameAmazonLogin(); },
     {"A01036", "A01003", "A01037", "A01036", "A01035"}, "amzn", "aid", "amzn1.account.PRACTICE", {"A01035"}},
    {"Apple", [] { moduleManager().setSignInWithAppleInfo("apple.1", kToken); titleSignIn().gameLogin(); },
     {"A01072", "A01070"}, "apple", "aid", "apple.1", {"A01072", "A01070"}},
    {"Ysdk", [] { moduleManager().setYsdkInfo("open", kToken, 1); moduleManager().moduleYsdkLoginComplete(); },
     {"A01042", "A01041"}, "ysdk", "yid", "open", {"A01041"}},
    {"Qsdk", [] { moduleManager().setQsdkInfo("77", "", kToken); moduleManager().moduleQsdkLoginComplete(); },
     {"A01052", "A01051"}, "qsdk", "qid", "77", {"A01051"}},
    {"Dmm", [] { moduleManager().at(SignInProvider::Dmm) = {"88", "", kToken}; titleSignIn().gameLogin(); },
     {"A01060"}, "dmm", "did", "88", {"A01060"}},
};
// clang-format on

class ProviderRoadTest : public TitleTest, public testing::WithParamInterface<Road>
{
};
} // namespace

TEST_P(ProviderRoadTest, FindsOrMakesTheGameAccountAndLogsInWithIt)
{
    const Road& road = GetParam();
    phone.facebook.token = phone.google.token = phone.amazon.token = kToken;
    loseGuestEmpire();
    showTitle();
    road.signIn();
    ASSERT_TRUE(reaches("VeskTitleServerPopup"));
    EXPECT_EQ(server.newRequests(), road.first);

    const PracticeRequest login = server.last(road.first.back());
    EXPECT_EQ(login.path, std::string("/veskglo_php/_login_lib/_login_") + road.page + ".php");
    EXPECT_EQ(login.text(road.idField), road.id);
    EXPECT_EQ(login.text("token"), kToken);
    EXPECT_EQ(login.text("uuid"), moduleManager().getUID());
    // These two requests make a link. The account they name must be the one that the login uses,
    // or the player would get into another.
    for (const char* link : {"A01032", "A01037"}) {
        if (server.count(link)) {
            EXPECT_EQ(login.text("uuid"), server.last(link).text("uuid"));
        }
    }
    // The token must stay out of the log, both as it is and with its ampersand escaped.
    EXPECT_FALSE(logged("a&b"));
    EXPECT_FALSE(logged("a%26b"));

    titleSignIn().gameLogin();
    settle();
    EXPECT_EQ(server.newRequests(), road.later);
}

INSTANTIATE_TEST_SUITE_P(Title, ProviderRoadTest, testing::ValuesIn(kRoads), kRowName);

TEST_F(TitleTest, AStoredLinkThatWasCutShortIsLookedUpAgain)
{
    moduleManager().setAmazonLinkedID("1152921504606846975");
    moduleManager().setAmazonInfo("", "amzn1", "token");
    showTitle();
    titleSignIn().gameLogin();
    settle();
    // With a usable id the game would begin with A01035, as the Amazon road's later login does.
    EXPECT_EQ(server.newRequests().front(), "A01036");
}

TEST_F(TitleTest, APublishersNewAccountGetsAnIdOfItsOwn)
{
    const std::string guest = session().deviceId;
    server.reply("A01052", json(R"({"step": 0})"));
    // The first lookup says step 0, so the game makes an account. Answering that request lifts the
    // scripted reply, so that the second lookup succeeds and the login can follow.
    server.change("A01003", [this](Json::Value& body) {
        body["rc"] = "C01053";
        server.forget("A01052");
    });
    showTitle();
    moduleManager().setQsdkInfo("77", "", "token");
    moduleManager().moduleQsdkLoginComplete();
    settle();
    EXPECT_EQ(server.newRequests(), (Requests{"A01052", "A01003", "A01052", "A01051"}));
    EXPECT_FALSE(logged("A01003")) << "its answer is sound";
    EXPECT_EQ(session().deviceId, guest);
    EXPECT_NE(server.last("A01003").text("uuid"), guest);
    EXPECT_EQ(server.last("A01003").text("uuid2"), server.last("A01003").text("uuid") + "8");
}

TEST_F(TitleTest, ApplesNewAccountIsNotTheGuestsAndStaysTheSame)
{
    const std::string guest = session().deviceId;
    giveDeviceIdToGuest();
    showTitle();
    // Both lookups say step 0, so each login has to name an account id by itself; the set shows
    // that it is the same one.
    server.reply("A01072", json(R"({"step": 0})"));
    moduleManager().setSignInWithAppleInfo("apple.1", "token");
    std::set<std::string> accounts;
    for (int login = 0; login < 2; ++login) {
        titleSignIn().gameLogin();
        settle();
        accounts.insert(server.last("A01070").text("uuid"));
    }
    EXPECT_EQ(accounts.size(), 1u);
    EXPECT_FALSE(accounts.contains(guest));
}

TEST_F(TitleTest, WhoLeftAmazonForFacebookStaysThereWhenFacebookFails)
{
    moduleManager().setAmazonAutoConnect(true);
    moduleManager().setFacebookAutoLogin(true);
    phone.facebook.outcome = DesktopPhone::Outcome::Fails;
    showTitle();
    // The automatic login fails first, the repeat by the start button second. The start button
    // after that leads to Amazon, which wasn't asked until then, as the count of A01036 shows.
    for (int tries = 0; tries < 2; ++tries) {
        ASSERT_TRUE(reaches("Popup1Full"));
        EXPECT_EQ(server.count("A01036"), 0);
        tap("Popup1Full/mButton0");
        tap(startButton());
    }
    ASSERT_TRUE(reaches("VeskTitleServerPopup"));
    EXPECT_EQ(moduleManager().chosen(), SignInProvider::Amazon) << "the other empire is within reach";

    phone.facebook.outcome = DesktopPhone::Outcome::Succeeds;
    showTitle();
    ASSERT_TRUE(reaches("VeskTitleServerPopup"));
    EXPECT_EQ(moduleManager().chosen(), SignInProvider::Facebook);
}

// --- Whatever goes wrong, a button is left that leads on ---

namespace
{
// A row switches on one provider's automatic sign-in, sets up one mishap and lists what follows.
// Where an answer is lost or can't be read, A00000 comes after the request.
struct Mishap {
    const char* name;
    void (VeskModuleManager::*provider)(bool);
    std::function<void(ScriptedServer&, DesktopPhone&)> cause;
    /// All that is asked until the player is left alone.
    Requests asked;
    // Whether a notice tells the player of it; a sign-in cancelled or refused at the provider ends
    // without one.
    bool tells = false;
};
void PrintTo(const Mishap& mishap, std::ostream* out)
{
    *out << mishap.name;
}

using Outcome = DesktopPhone::Outcome;
constexpr auto kFacebook = &VeskModuleManager::setFacebookAutoLogin;
constexpr auto kGoogle = &VeskModuleManager::setGameCenterAutoConnect;
constexpr auto kAmazon = &VeskModuleManager::setAmazonAutoConnect;
constexpr auto kApple = &VeskModuleManager::setSignInWithAppleAutoConnect;

auto ends(DesktopPhone::Account DesktopPhone::*account, Outcome outcome)
{
    return [=](ScriptedServer&, DesktopPhone& phone) { (phone.*account).outcome = outcome; };
}
auto refuses(const char* id, const char* error)
{
    return [=](ScriptedServer& server, DesktopPhone&) { server.refuse(id, error); };
}
auto sends(const char* id, const char* body)
{
    return [=](ScriptedServer& server, DesktopPhone&) { server.send(id, body); };
}
auto fails(const char* id)
{
    return [=](ScriptedServer& server, DesktopPhone&) { server.fail(id); };
}
void refusesAppleLookup(ScriptedServer& server, DesktopPhone&)
{
    moduleManager().setSignInWithAppleInfo("apple.1", "token");
    server.refuse("A01072", "101");
}
void losesAppleLookup(ScriptedServer& server, DesktopPhone& phone)
{
    // Called for the Apple account that it sets; the failure scripted afterwards is what counts,
    // as the A00000 in its row shows.
    refusesAppleLookup(server, phone);
    server.fail("A01072");
}

// clang-format off
const Mishap kMishaps[] = {
    {"FacebookCancelled",     kFacebook, ends(&DesktopPhone::facebook, Outcome::Cancelled), {}},
    {"FacebookWithoutId",     kFacebook, ends(&DesktopPhone::facebook, Outcome::Fails), {}, true},
    {"GoogleRefused",         kGoogle,   ends(&DesktopPhone::google, Outcome::Refused), {}},
    {"GoogleWithoutId",       kGoogle,   ends(&DesktopPhone::google, Outcome::Fails), {}, true},
    {"AmazonCancelled",       kAmazon,   ends(&DesktopPhone::amazon, Outcome::Cancelled), {}},
    {"AppleNeverAnswers",     kApple,    [](auto&, auto&) {}, {}},
    {"AppleLookupRefused",    kApple,    refusesAppleLookup, {"A01072"}, true},
    {"AppleLookupLost",       kApple,    losesAppleLookup, {"A01072", "A00000"}, true},
    {"LookupRefused",         kGoogle,   refuses("A01033", "101"), {"A01033"}, true},
    {"LookupLost",            kGoogle,   fails("A01033"), {"A01033", "A00000"}, true},
    {"LinkNeverTakes",        kGoogle,   sends("A01033", R"({"rc": "C01033", "err": "100", "data": {"step": 0}})"), {"A01033", "A01032", "A01033"}, true},
    {"LinkRefused",           kGoogle,   refuses("A01032", "101"), {"A01033", "A01032"}, true},
    {"AmazonUpdateRefused",   kAmazon,   refuses("A01003", "101"), {"A01036", "A01003"}, true},
    {"LoginWithoutCode",      kFacebook, sends("A01030", R"({"rc": "C01030"})"), {"A01030", "A00000"}, true},
    {"LoginUnreadable",       kFacebook, sends("A01030", "<html>"), {"A01030", "A00000"}, true},
    {"Maintenance",           kFacebook, refuses("A01030", "347"), {"A01030"}, true},
    {"AccountClosed",         kFacebook, refuses("A01030", "348"), {"A01030"}, true},
    {"SentAwayForEver",       kFacebook, refuses("A01030", "153"), {"A01030", "A01030"}, true},
    {"NoServers",             kFacebook, sends("A01030", R"({"rc": "C01030", "err": "100", "data": {"server_list": []}})"), {"A01030"}, true},
    {"StatusRefused",         kGoogle,   refuses("A01200", "101"), {"A01033", "A01032", "A01033", "A01031", "A01200"}, true},
    {"StartRefused",          kGoogle,   refuses("A01120", "101"), {"A01033", "A01032", "A01033", "A01031", "A01200", "A01120"}, true},
};
// clang-format on

class MishapTest : public TitleTest, public testing::WithParamInterface<Mishap>
{
};
} // namespace

TEST_P(MishapTest, EndsWithAButtonThatLeadsOn)
{
    const Mishap& mishap = GetParam();
    (moduleManager().*mishap.provider)(true);
    mishap.cause(server, phone);
    showTitle();
    // Rows that break A01200 or A01120 get as far as the list, and their mishap comes after a
    // galaxy is confirmed.
    if (shown("VeskTitleServerPopup"))
        tap("mButtonConfirm");
    Requests asked = server.newRequests();
    std::erase(asked, "A08000"); // the missions of a new day
    EXPECT_EQ(asked, mishap.asked);
    ASSERT_EQ(shown("Popup1Full"), mishap.tells);
    if (mishap.tells)
        tap("Popup1Full/mButton0");
    const std::string button = startButton();
    ASSERT_NE(button, "");
    EXPECT_FALSE(shown("mMsg"));

    // Lifts the scripted faults again. A new row must name its broken request in asked, or the
    // fault stays in force when the button is tapped.
    for (const std::string& id : mishap.asked)
        server.forget(id);
    phone.facebook.outcome = phone.google.outcome = phone.amazon.outcome = Outcome::Succeeds;
    tap(button);
    EXPECT_TRUE(waitUntil([&] { return shown("VeskTitleServerPopup") || shown("VeskTitleSignInPopup"); }));
}

INSTANTIATE_TEST_SUITE_P(Title, MishapTest, testing::ValuesIn(kMishaps), kRowName);
