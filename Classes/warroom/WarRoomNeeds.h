#pragma once

#include <string>

class Node;

/// The questions of the war room and the results to the modes; each is defined in its mode's folder.
namespace features
{

// Campaign and raids
/// As the encounter popup showed it, with its caption.
std::string exploreEnemyLevel();
/// The area map asks for its state when it next enters.
void refreshAreaMapOnReturn();
/// The alarm for a boss that a battle has revealed, not yet on the scene; it leaves the scene by itself.
Node* makeRaidDetectPopup(int bossId);
/// Deals the cards of "C17002" and goes on with `showWarResultReward`. False when it can't be shown.
bool showCardPick();

} // namespace features
