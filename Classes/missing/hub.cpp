/*
 * Logs both refreshes and leaves the hub unchanged.
 */
#include "core/Features.h"
#include "missing/Missing.h"

void features::refreshTopBar() { notThereYet(); }
void features::refreshHubNotices() { notThereYet(); }
