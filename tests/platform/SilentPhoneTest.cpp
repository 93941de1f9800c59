/*
 * Plays the title against a phone whose Java methods are missing or stay silent, and checks that
 * the player still gets on: to a start button, the server choice, the hub or a new empire. The
 * silence is arranged before the title is shown. Where a wait has to run out, waitAMinute passes
 * it in frames instead of real time.
 */
#include "engine/scene/Director.h"
#include "engine/services/MainQueue.h"
#include "start/Desktop.h"
#include "start/screens/WaysIn.h"
#include "tests/title/TitleTest.h"

namespace
{
/// The Java layer lacks a method, or never gives the answer that the title waits for.
class SilentPhoneTest : public TitleTest
{
protected:
    // Sixty-one frames of one second each go just past a full minute.
    void waitAMinute()
    {
        for (int second = 0; second < 61; ++second)
            director().frame(1);
    }
};
} // namespace

TEST_F(SilentPhoneTest, AProviderThatNeverAnswersLeavesAButton)
{
    // Facebook stands here twice because its sign-in can get stuck at either of two Java methods.
    const std::pair<void (VeskModuleManager::*)(bool), const char*> providers[] = {
        {&VeskModuleManager::setFacebookAutoLogin, "javaFacebookLogin"},
        {&VeskModuleManager::setFacebookAutoLogin, "javaFacebookInit"},
        {&VeskModuleManager::setAmazonAutoConnect, "javaAmazonLogin"},
    };
    // Each round switches its automatic sign-in off again, so the next title meets only its own
    // provider.
    for (const auto& [setAutomatic, method] : providers) {
        SCOPED_TRACE(method);
        java().provide(method, nullptr);
        (moduleManager().*setAutomatic)(true);
        showTitle();
        EXPECT_TRUE(shown("mMsg"));
        waitAMinute();
        EXPECT_EQ(startButton(), "mButtonGameStart");
        (moduleManager().*setAutomatic)(false);
    }
}

TEST_F(SilentPhoneTest, AnAnswerThatComesAfterAllStillSignsIn)
{
    moduleManager().setAmazonAutoConnect(true);
    phone.amazon.outcome = Outcome::Silent;
    showTitle();
    waitAMinute();
    // The account's details go in first, as the callback carries none.
    java().callNative("nativeModuleSetAmazonLoginInfo", {"id", "name", "token"});
    java().callNative("nativeModuleRunFuncCallback");
    EXPECT_TRUE(reaches("VeskTitleServerPopup"));
}

TEST_F(SilentPhoneTest, AnAnswerToATitleThatHasJustBeenLeftKeepsNobodyWaiting)
{
    phone.google.outcome = Outcome::Silent;
    showTitle();
    ASSERT_TRUE(signInAtOnce(ScriptedServer::kAddress, [this] { frame(); }));
    openByName(kHubWayIn);
    // The failure is handed over only once the way into the hub has been opened. The later tap on
    // mMenuInfo shows that nothing still blocks the player.
    onMainThread([] { java().callNative("nativeModuleRunFailFuncCallback"); });
    ASSERT_TRUE(reachesHub());
    tap("mMenuInfo");
    EXPECT_TRUE(reaches("VeskInfoScene"));
}

TEST_F(SilentPhoneTest, AFilmThatNeverEndsDoesNotKeepThePlayerFromFoundingAnEmpire)
{
    loseGuestEmpire();
    phone.video = Outcome::Silent;
    showTitle();
    signInAsGuest();
    tap("mButtonConfirm");
    // Without a film under way the minute below would prove nothing.
    ASSERT_EQ(phone.callsOf("javaPlayVideo").size(), 1u);
    waitAMinute();
    EXPECT_TRUE(reaches("VeskCreateEmpire"));
}
