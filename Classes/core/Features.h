#pragma once

#include <string>

class Node;

/// The lower floors' questions and orders to features: declared here, defined in the feature's folder.
namespace features
{

// Main hub
void refreshTopBar();
/// Replies refresh this top bar from now on; null for a scene without one.
void adoptTopBar(Node* bar);
void refreshHubNotices();
/// Ends the game, with its reminders brought up to date.
void terminateGame();

// Title and sign-in
bool isProviderSignInUnderWay();
/// Back to a layout with a button, after a transfer has failed.
void resetTitleSignIn();
/// The game starts over at the loading scene.
void restartAtLoading();
void reportRole();

// Missions and tutorial
void startTutorialGuide();
void readTutorialMission();
void hideTutorialArrow();
void hideTutorialSpeech();
void startPendingTutorial();
void tagForTutorial(Node* node, int screen, int guide, int param);
/// The tutorial mission's info popup, filled but not yet on the scene.
Node* makeTutorialMissionInfo();

// Battle
/// A package may have brought other ones.
void forgetBattleEffects();

// Shop
/// False when no shop opens.
bool pushShop(int code);
void useActionPointItem();
/// The server has delivered what was paid. `page` was on top of the active tab view when the receipt was sent: null or
/// anything else than a product list when the player has left the shop.
void finishPurchase(Node* page, int itemCode, bool doubled = false);
/// Open pages of the shop must show the price that will be taken.
void showNewPrices();

// Chat
void refreshChatServerTime();
/// Hangs up, and lets go of the kept chat window.
void disconnectChat();

} // namespace features
