#pragma once

#include "engine/objects/Callback.h"
#include "engine/scene/Node.h"

#include <map>
#include <string>

/// Tells what a reply has brought, level-ups, titles and missions, in one popup after the other, and then takes the
/// step that a screen has left for the end. Reached as `news()`.
class News : public Object
{
public:
    /// They begin by themselves, once the replies are in and what is open has been seen: a result, a question, a
    /// popup on its way out. No screen has to start them.
    void awaitNotices();
    /// Takes the step when the player has seen the result that is opened now, if any, and the notices. A popup lives on
    /// for it; any other target may go.
    void afterNotices(const Callback<>& step);
    void setPostProcessCallback(const Callback<>& callback);
    void runPostProcessCallback();
    /// The player is free for something else: no answer, result or battle comes first, no notice and no step after it.
    bool areTold();
    /// What still waits to be told was the last player's.
    void forget();

    bool missionCompletePending = false, missionCompleteDeferred = false, tutorialCompletePending = false;
    int heroLevelupIndex = 0;
    bool checkTutorialMissionComplete();
    void startNoticesWhenFree(float dt);
    Node* showLevelupColonyPopup();
    Node* showHeroLevelup(bool restart);
    bool hasHeroLevelup() const;
    Node* showTitleGetNoticePopup();
    Node* showTitleGetContentPopup();
    Node* showTitleGetRewardPopup();
    Node* showTutorialMissionCompletePopup();
    Node* showMissionCompletePopup();
    Node* showMissionRewardPopup();

private:
    bool areHeldUp() const;
    Node* keepPopup(const std::string& kind, Node* popup);
    Node* showTitleStep(const char* layout, Node* (News::*next)());

    Callback<> mPostProcess;
    /// The last opened popup of each kind.
    std::map<std::string, Ref<Node>> mKeptPopups;
};

News& news();
