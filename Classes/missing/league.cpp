#include "hub/HubFeatures.h"

// clang-format off
int features::leagueMinLevel() { return 1; }
