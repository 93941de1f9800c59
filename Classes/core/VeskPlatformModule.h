#pragma once

#include <string>

/// The game's calls to the phone's Java side, by meaning.
class VeskPlatformModule
{
public:
    static VeskPlatformModule* getInstance();

    /// Calls a Java method that takes and returns nothing.
    void moduleFunc(const std::string& method);
    bool isNetworkConnected();
    /// Asked once, then kept.
    int getMarketType();
    void analyticEvent(const std::string& category, const std::string& name, int number);
    /// Only the levels 15, 20, 25 and 30 are reported.
    void analyticLevelAchieved(int level);
    void leaderboardUpdate(int score);
};
