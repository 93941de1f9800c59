#pragma once

#include "core/Openers.h"

/// The hub's questions to features; each is defined in its feature's folder.
namespace features
{
/// The campaign's map opens on this step, with its step counter at 0.
void setAdventureStep(int step);
/// The chapter of a campaign's step; whoever has finished the campaign stays in its last.
int adventureChapter(int step);
/// The exploration event's popup forbids the back key while its probe travels.
bool exploreEventAllowsBackKey(Node* popup);
/// Fetches the heroes, and opens their scene in this mode.
void send_A16000(Node& hub, int heroSceneMode);
/// Over the hub, the friend popup on its referral tab.
void goFriendReferral();
/// The first level at which the league is open.
int leagueMinLevel();
} // namespace features
