/*
 * Logs the question and lets the back key through.
 */
#include "hub/HubFeatures.h"
#include "missing/Missing.h"

bool features::exploreEventAllowsBackKey(Node*)
{
    return notThereYet(), true;
}
