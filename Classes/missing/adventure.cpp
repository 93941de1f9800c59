/*
 * Logs each call; the step isn't kept anywhere.
 */
#include "hub/HubFeatures.h"
#include "missing/Missing.h"

// clang-format off
void features::setAdventureStep(int) { notThereYet(); }
// The comma operator logs first, then yields true.
bool features::exploreEventAllowsBackKey(Node*) { return notThereYet(), true; }
