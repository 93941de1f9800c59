#pragma once

#include "engine/scene/Node.h"

#include <pugixml.hpp>

#include <cstdint>
#include <map>

class ScrollView;
class VeskTutorialMissionMent;

/// Leads a new player through the tutorial missions with an arrow and a speech bubble. It knows no screen: screens tag
/// what it may point at, and the tutorial file says which tags come next. Reached as `tutorial()`.
class VeskTutorialMission : public Object
{
public:
    /// The guide tag of every button that leads out of a screen.
    static constexpr int kExitButton = 999;

    static VeskTutorialMission* getInstance();
    static void destroyInstance();
    ~VeskTutorialMission() override;

    bool init();
    bool initDoc();
    /// After the language has changed.
    bool reloadDoc();

    // --- What it may point at ---
    /// A tag of 0 or less stays as it is.
    void setTutorialMissionParam(Node* node, int screen, int guide, int param);
    void setTutorialMissionParamAndGo(Node* node, int screen, int guide, int param)
    {
        setTutorialMissionParam(node, screen, guide, param);
    }
    void doNotificationOnEnter(Object* node);
    void doNotificationOnExit(Object* node);

    // --- The mission ---
    /// Takes the current mission from the state store.
    void setCurMissionID();
    int currentMissionId() const { return mMissionId; }
    pugi::xml_node currentMission() const { return mMission; }
    const pugi::xml_document& missionDocument() const { return mMissionDocument; }
    void startThisTutorialMission(bool fromMainScreen);
    /// Points at the mission's next step, or at the way to it.
    void resume();
    /// Moves the arrow to the last step whose element is there.
    void processTutorialMission();
    /// Points at a way out, once after a mission is done; false when it didn't.
    bool guide999();
    /// Points at a way out of any screen: the hub has what comes next. There, at the aide who has a reward.
    void leadToHub();
    void showTutorialMissionPopup(Node* mainScreen);
    /// The tutorial mission's popup, filled but not yet on the scene.
    Node* makeTutorialMissionPopup(Node* mainScreen);
    /// The arrow or the bubble shows.
    bool hasTutorialMission() { return hasTutorialMissionArrow() || hasTutorialMissionMent(); }

    // --- The arrow ---
    void setArrow(Node* node);
    void hideTutorialMissionArrow();
    bool hasTutorialMissionArrow() const { return getTutorialMissionArrow() != nullptr; }
    Node* getTutorialMissionArrow() const;
    Node* arrowHolder() const { return mArrowHolder; }

    // --- The bubble ---
    void showTutorialMissionMent();
    void hideTutorialMissionMent();
    bool hasTutorialMissionMent();
    /// Null until it has been shown once.
    VeskTutorialMissionMent* getTutorialMissionMent() const;
    /// The bubble while it shows, else null: a popup that opens then opens in it.
    VeskTutorialMissionMent* shownMent() { return hasTutorialMissionMent() ? getTutorialMissionMent() : nullptr; }
    /// The next page.
    int advanceTutorialMission(Object* sender);

    bool guidePaused = false;
    /// The next mission starts when the popups that follow a reply are through.
    bool startPending = false;
    bool exitStepArmed = false;
    /// The claim of a finished mission was refused; the aide on the hub offers it again.
    bool claimWaits = false;
    /// The planet's interior, whose right end one mission points at.
    Weak<ScrollView> registeredScrollView;

private:
    /// Guides of their own in the tutorial file: they lead to what the mission takes and the empire lacks.
    enum Detour { kNoDetour, kToSupplies, kToHero, kToShips, kToVisitor, kToTron };

    VeskTutorialMission();
    Detour detour() const;
    void follow(float);
    /// What comes next isn't known yet.
    bool isAnswerAwaited(float seconds);
    /// A step of the guide can be taken on this screen.
    bool isOnTheWay() const;
    /// The arrow can be seen.
    bool isPointing() const;
    void bringIntoSight();
    void findEntries();
    bool isGuiding() const;
    /// The ways out of the screen, or of the popup over it.
    std::vector<Node*> exitButtons() const;
    /// What is tagged so; null while it is hidden or disabled, or lies beneath a popup.
    Node* withinReach(int64_t key) const;
    Node* targetOf(const pugi::xml_node& step) const;
    void say(const pugi::xml_node& parent, const std::string& pages);
    void scrollToArrow();

    int mMissionId = 0;
    Detour mDetour = kNoDetour;
    float mAstray = 0;  ///< seconds without anything to point at
    float mResting = 0; ///< seconds that the button with the arrow has been off
    Point mCentred;     ///< the offset that centred the arrow in its list when it was last looked for
    pugi::xml_document mTutorialDocument, mMissionDocument;
    pugi::xml_node mGuide, mMission, mScene;
    Ref<VeskTutorialMissionMent> mBubble;
    Weak<Node> mArrowHolder, mArrow;
    Weak<Node> mTarget; ///< of the guide's last step
    std::map<int64_t, Weak<Node>> mRegistry;
};

inline VeskTutorialMission& tutorial()
{
    return *VeskTutorialMission::getInstance();
}
