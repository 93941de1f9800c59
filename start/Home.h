#pragma once

#include <string>

/// Makes the home, for its owner only, and takes it for as long as this process lives. Gives why it can't, or "".
std::string claimHome(const std::string& folder);

/// Where the player's own game lives. Whoever made it, it is for its owner only from now on.
std::string playersHome();
