#pragma once

#include <string>

/// The editions that the game treats differently; every other value is Google Play or Amazon.
enum MarketType { kMarketOneStore = 2, kMarketQsdk = 15, kMarketDmmGame = 16, kMarketDmmEmulator = 17 };

/// The game's calls to the phone's Java side that are not sign-in, by meaning. Reached as `platformModule()`.
///
/// Methods that need the sign-in state (scores, achievements, purchases) are defined in `bridge/`.
class VeskPlatformModule
{
public:
    static VeskPlatformModule* getInstance();
    static void destroyInstance() {}

    /// Calls a Java method that takes and returns nothing.
    void moduleFunc(const std::string& method);
    bool isNetworkConnected();
    std::string getDeviceInfo();
    /// Opens it outside the game, whatever its scheme is. What names a local file or runs something stays closed.
    void openUrl(const std::string& url);

    // --- Edition and player ---
    /// Asked until Java knows it, then kept.
    int getMarketType();
    int getQsdkChannelType();
    /// The channel asks the player itself before the game ends: `moduleFunc("javaQsdkExit")`.
    bool hasOwnExitDialog();
    /// Remembered while nobody is signed in.
    int getRaceType();
    /// The local day of the year, from 0.
    int getToday() const;

    // --- Pages of the Java layer ---
    void showWebNotice(const std::string& url, bool force);
    void hideWebNotice();
    void setWebNoticeDateAndHide();
    void showOfferwall(const std::string& text);
    void showPartnerNotice(const std::string& text, int number);
    bool mWebNoticeShown = false;
    std::string mWebNoticeUrl;

    // --- Google Play Games ---
    void showLeaderboard();
    void showAchievement();
    void acquireAchievement(int titleId);
    void leaderboardUpdate(int score);

    // --- Analytics ---
    void analyticPurchase(int priceCents, int itemCode);
    void analyticEvent(const std::string& name, const std::string& label, int value);
    /// Only the levels 15, 20, 25 and 30 are reported.
    void analyticLevelAchieved(int level);
    void analyticTutorialCompletion();
    void setAnalyticUserInfo() {}

    // --- Purchases for money; the receipt comes back through a native method ---
    void buyItem(int itemCode, bool flag);
    void iOSInAppInit() {}
    void iOSInAppBuyItem(const std::string& product, int number) {}

private:
    int mMarKetType = 0;
    int mQsdkChannelType = -1;
    int mRaceType = 0;
};

inline VeskPlatformModule& platformModule()
{
    return *VeskPlatformModule::getInstance();
}
