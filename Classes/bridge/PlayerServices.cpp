// The services of the platform module that depend on who is signed in.
#include "core/VeskPlatformModule.h"

void VeskPlatformModule::leaderboardUpdate(int) {}
