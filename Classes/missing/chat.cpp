/*
 * Logs both calls and touches no connection or clock.
 */
#include "core/Features.h"
#include "missing/Missing.h"

void features::refreshChatServerTime()
{
    notThereYet();
}
void features::disconnectChat()
{
    notThereYet();
}
