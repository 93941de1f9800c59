/*
 * Checks the smaller services that the game gets from the phone: market and channel, web notices,
 * links, reports of progress, a sign-in chooser and music. Each test sets what the scripted phone
 * answers, calls the game as a player or Java would, and compares the calls that reached the phone
 * or the kits.
 */
#include "bridge/VeskTitleYsdkSignInPopup.h"
#include "core/VeskSound.h"
#include "engine/services/Sound.h"
#include "platform/PublisherKit.h"
#include "platform/TrackingKit.h"
#include "tests/platform/PhoneTest.h"

using PhoneServicesTest = PhoneTest;

TEST_F(PhoneServicesTest, TheMarketIsAskedUntilJavaKnowsItAndTheChannelOnce)
{
    // A module of its own, which has not asked the phone for anything yet.
    VeskPlatformModule module;
    phone.marketType = 0;
    // Market 0 is no answer, so it is asked again below and becomes kMarketQsdk. That one is kept,
    // even though the phone then says 1.
    EXPECT_EQ(module.getQsdkChannelType(), 0);
    phone.marketType = kMarketQsdk;
    EXPECT_EQ(module.getMarketType(), kMarketQsdk);
    phone.marketType = 1;
    EXPECT_EQ(module.getMarketType(), kMarketQsdk);
    EXPECT_EQ(module.getQsdkChannelType(), 0);

    // With nothing behind the Java method, the answer has to be no network.
    java().provide("javaIsNetworkConnected", nullptr);
    EXPECT_FALSE(module.isNetworkConnected());
}

TEST_F(PhoneServicesTest, AWebNoticePutAwayStaysAwayForTheDay)
{
    load();
    // The second argument forces the notice. After the player has hidden it for the day, "again"
    // is held back and "forced" still gets through.
    platformModule().showWebNotice("first", false);
    java().callNative("nativeSetWebNoticeDateAndHide");
    EXPECT_FALSE(platformModule().mWebNoticeShown);
    platformModule().showWebNotice("again", false);
    platformModule().showWebNotice("forced", true);
    EXPECT_EQ(newCalls("javaShowWebNotice"), (Calls{{"first"}, {"forced"}}));
}

TEST_F(PhoneServicesTest, ALinkOpensUnlessItNamesAFileOrRunsSomething)
{
    std::vector<std::string> opened;
    phone.browser = [&](const std::string& address) { opened.push_back(address); };
    // The scheme is compared without regard to case, for good and bad links alike. A line break or
    // a leading space must not hide "javascript", and text without a scheme, such as "/a" or
    // "--help", is not passed on either.
    for (const char* link : {"https://a", "Market://details?id=a", "mailto:a@b", "file:///a", "FILE:///a", "/a", "a",
                             "intent:#Intent;end", "content://a", "java\nscript:a", " javascript:a", ":a", "--help"})
        platformModule().openUrl(link);
    EXPECT_EQ(opened, (std::vector<std::string>{"https://a", "Market://details?id=a", "mailto:a@b"}));
}

TEST_F(PhoneServicesTest, RepliesAndLevelsAreReportedAndScoresOnlyForGooglePlayers)
{
    signIn();
    // newCalls() also forgets what the sign-in caused, so the lists below hold only what follows.
    EXPECT_EQ(newCalls("javaLeaderboardScoreUpdate"), Calls{});
    manager.setGameCenterAutoConnect(true);
    tracking().events.clear();
    server.change("A01200", [](Json::Value& body) { body["info"]["level_up"]["cur"] = 25; });
    offers().send_A01200();
    settle();
    // Opened by hand only if the reply has not brought it up already, as the lists below expect a
    // single level event.
    if (!popups().hasPopup(tags::VeskLevelupColonyPopup))
        news().showLevelupColonyPopup();

    EXPECT_EQ(phone.callsOf("javaLeaderboardScoreUpdate"), Calls{{store("info.user.planet_point").integer()}});
    EXPECT_EQ(phone.callsOf("javaSingularEvent"),
              (Calls{{"packet_action", "packet_id", 1200, 1, 1001, 34}, {"level_up_25", "", 0, 1, 1001, 34}}));
    // This kit gets the level padded to three digits, "level025", where the other gets
    // "level_up_25".
    EXPECT_EQ(tracking().events, (std::deque<TrackingKit::Event>{{"httplog", "C01200"}, {"level_up", "level025"}}));
    EXPECT_EQ(tracking().userLevel, 25);
}

TEST_F(PhoneServicesTest, TheKitsChooserSignsInOnceItHasClosed)
{
    load();
    manager.goTitle();
    // The title has to be on screen before its layer can be given to the chooser.
    frame();
    auto* chooser = readLayout<VeskTitleYsdkSignInPopup>("ccb/VeskTitleYsdkSignInPopup");
    chooser->setTitle(manager.getTitleLayer());
    popups().addModalPopup(chooser);
    EXPECT_FALSE(shown("VeskTitleYsdkSignInPopup/mButtonGuestSelect"));
    tap("onButtonWeChatClicked");
    EXPECT_EQ(YSDKApi::getInstance()->calls, (std::deque<YSDKApi::Call>{{"login", "2"}}));
    EXPECT_FALSE(find("VeskTitleYsdkSignInPopup"));
}

TEST_F(PhoneServicesTest, TheMusicComesBackWithTheGame)
{
    enterHub();
    VeskSound::getInstance()->nativePlayBGM("sound_bgm", true);
    engine().pause();
    EXPECT_FALSE(sound().isMusicPlaying());
    engine().resume();
    // The music may take a moment to return, so it is not checked right after resume().
    wait(0.5f);
    EXPECT_TRUE(sound().isMusicPlaying());
}
