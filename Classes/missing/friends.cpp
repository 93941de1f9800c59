/*
 * Logs the call and leaves the hero as it is.
 */
#include "core/Features.h"
#include "missing/Missing.h"

void features::forgetGiftHero()
{
    notThereYet();
}
