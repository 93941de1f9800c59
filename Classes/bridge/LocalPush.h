#pragma once

#include <cstdint>
#include <string>

/// Asks the phone for the notifications that call the player back: action points, race war, league, expedition.
void initPush();
/// Nothing when notifications are switched off, or no time is left.
void registerPush(const std::string& text, int64_t delayMs, int id);

// Milliseconds from now; 0 for none.
int64_t getAPPushTime();
int64_t getWarPushTime();
int64_t getLeaguePushTime();
int64_t getExpeditionPushTime();
inline int64_t getHeroPushTime()
{
    return 0;
}

/// A call to arms shortly before the race war; no edition schedules it.
int64_t getWarReminderPushTime();
std::string getWarReminderText();
