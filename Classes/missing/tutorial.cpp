/*
 * Logs the start of the guide only; the other calls do nothing, so tagForTutorial() leaves its
 * node untagged.
 */
#include "core/Features.h"
#include "missing/Missing.h"

void features::startTutorialGuide() { notThereYet(); }
void features::readTutorialMission() {}
void features::hideTutorialArrow() {}
void features::hideTutorialSpeech() {}
void features::startPendingTutorial() {}
void features::tagForTutorial(Node*, int, int, int) {}
