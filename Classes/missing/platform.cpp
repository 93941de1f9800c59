/*
 * Gives out one shared platform object with fixed answers: connected, and market type 0. Analytics
 * and leaderboard calls are dropped without a log line.
 */
#include "core/VeskPlatformModule.h"
#include "missing/Missing.h"

VeskPlatformModule* VeskPlatformModule::getInstance()
{
    // Created at the first call and kept until the program ends.
    static VeskPlatformModule instance;
    return &instance;
}
void VeskPlatformModule::moduleFunc(const std::string&) { notThereYet(); }
bool VeskPlatformModule::isNetworkConnected() { return true; }
int VeskPlatformModule::getMarketType() { return 0; }
void VeskPlatformModule::analyticEvent(const std::string&, const std::string&, int) {}
void VeskPlatformModule::analyticLevelAchieved(int) {}
void VeskPlatformModule::leaderboardUpdate(int) {}
