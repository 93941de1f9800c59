#pragma once

#include "engine/objects/Object.h"

#include <string>
#include <vector>

class Button;
class Countdown;
class Label;
class Node;

/// Keeps the player from touching the screen while something is under way: the waiting indicator, the loading bar, the
/// moment after a press. Reached as `waiting()`.
class Waiting : public Object
{
public:
    Waiting();
    ~Waiting();

    void loadCommonPopup();
    void showWaiting(int x = 0, int y = 0, float scale = 1, bool showSpinner = true);
    void hideWaiting(float dt = 0);
    void showWaitingTimer(float seconds);
    bool hasWaiting() const;
    Node* indicator() const;
    void showLoadingBar();
    void hideLoadingBar();
    bool hasLoadingBar() const;
    void setLoadingBarText(const std::string& text);
    void setLoadingBarPercent(float percent);
    /// No touches for a short while; 0 is the usual 0.35 seconds after a press.
    void disableTouchForAWhile(float seconds = 0);
    /// Touches go on again, unless something else still holds them.
    void enableTouch(float dt = 0);
    /// Keeps an object alive a little longer.
    void releaseAfterAWhile(Object* object);
    void releaseTarget(float dt);

    /// A button rests while its label counts the seconds.
    void startWaitTime(Label* label, Button* button, int seconds);
    void setTimeLblAndBtn(Label* label, Button* button);

private:
    void startBlocking();
    void hideBlocker(Node* blocker);
    void watchBlockers(float dt);
    void showWaitTime(int seconds);

    Ref<Node> waitingNode, loadingBar;
    std::vector<Ref<Object>> mReleaseLater;
    Ref<Countdown> mWaitTime;
    Weak<Label> waitLabel;
    Weak<Button> waitButton;
};

Waiting& waiting();
