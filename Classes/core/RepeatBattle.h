#pragma once

#include "engine/objects/Object.h"

class Button;
class Node;

/// Battles that go on without the player: popups that wait for a tap are pressed after a short delay. Reached as
/// `repeatBattle()`.
class RepeatBattle : public Object
{
public:
    RepeatBattle();
    ~RepeatBattle();

    bool autoWarOn = false;
    bool startAutoWar();
    void stopAutoWar();
    void pauseAutoWar();
    Node* resumeAutoWar();
    Node* showAutoWarOverlay();
    void hideAutoWarOverlay();
    void setAutoWarTargetButton(Button* button, int delay = 0);
    void doAutoWarTargetButton(float dt);

    int conquestSelection = 0; // the enemy that was chosen in the conquest
    int npcRaidSelection = -1; // the raid that is attacked again

private:
    Weak<Node> autoWarOverlay;
    Weak<Button> autoWarButton;
};

RepeatBattle& repeatBattle();
