#pragma once

#include "core/BeforeNotices.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"
#include "warprocess/WarKind.h"
#include "warprocess/screen/VeskWarProcessHeroOne.h"
#include "warprocess/screen/VeskWarProcessOne.h"
#include "warprocess/screen/VeskWarStar.h"
#include "warprocess/timeline/WarLeagueScore.h"

#include <array>

class Reply;

/// The replay of a battle: the field, both sides' names and heroes, pause and skip, and what follows its end.
/// Its source is split: the controls here, `WarFieldSetup.cpp` and `WarEnding.cpp`.
class VeskWarProcess : public Layer, public BeforeNotices
{
public:
    VeskWarProcess();
    ~VeskWarProcess() override;

    /// Before it enters.
    void setReplay(int warType, const WarReplay& replay);
    bool hasEnded() const { return mEnded; }
    /// While the card-pick popup may be left, the back key does that; null takes it back.
    void setCardPopupExit(const Callback<>& exit) { mCardPopupExit = exit; }
    void reportFleetNumFromWarProcessOne(int side, int slotNumber, int count);

    void bind(Binder& layout) override;
    void onEnter() override;
    void onExit() override;
    void cleanUp() override;
    bool backPressed() override;
    /// Until the last of its results has closed.
    bool holdsNotices() const override;

private:
    /// The members that each side has.
    struct Side {
        std::array<Ref<VeskWarProcessOne>, WarRecord::kSlots> fleets;
        std::array<Ref<VeskWarProcessHeroOne>, WarRecord::kSlots> heroes;
        Ref<Node> heroList, formation, boosters;
        Ref<Label> level, name;
        Ref<Sprite> formationIcon;
        std::array<Ref<Label>, 2> formationText;
        std::array<Ref<Sprite>, 2> boosterIcon; // defence, attack

        void bind(Binder& layout, const std::string& owner, const std::string& fleetOwner);
        void showName(const Combatant& who) const;
        void showFormation(int id) const;
    };

    Side& side(int number) { return number == 1 ? mOwn : mEnemy; }
    bool isLeague() const { return mKind->isAgainst(WarKind::Against::Rival); }
    bool isRaid() const { return mKind->isAgainst(WarKind::Against::Boss); }
    bool isBreakRun() const { return mKind->isAgainst(WarKind::Against::Stage); }

    // Controls
    void start();
    void comeBack();
    void leaveField();
    void onButtonSkipClicked(Object* sender);
    void onButtonPauseClicked(Object* sender);
    void onButtonResumeClicked(Object* sender);
    void skipAt(float speed);
    void applySpeed();
    void updateBoosterStatus();
    void loadWarStar();

    // The field
    void initData();
    void placeHeroes();
    void placeHero(int sideNumber, const WarHeroEntry& hero, VeskWarProcessHeroOne::Portrait portrait);
    void showNames();
    void showRegion();
    void showFormations();
    void placeFleets(int sideNumber, const std::vector<WarFleetEntry>& fleets);
    void adjustFleetPosition(VeskWarProcessOne* slot, int position, int sideNumber) const;

    // The end
    void onWarProcessEnd();
    void endWithoutField(float) { onWarProcessEnd(); }
    void skipWarProcess();
    void checkMissionComplete();
    void showResult();
    bool playRepairs();
    void requestBreakResultInfo_7803(float dt);
    void requestBreakResultInfo_7803_void();
    void onRecvPacket(const Reply& reply);
    void offerRetryWhenIdle(float dt);
    void showBreakRetryPopup();
    void goBreakMap();

    /// Whose battle the one entity manager holds.
    static inline VeskWarProcess* sOnField = nullptr;

    Side mOwn, mEnemy;
    Ref<Node> mWarBack, mWarOverlay, mMyFleet;
    Ref<Button> mButtonSkip, mButtonPause;
    Ref<Sprite> mSkipIcon, mPauseIcon;
    Ref<Node> mPauseOverlay, mWarProgress, mBigTextContainer, mReplayNode, mLeagueStarContainer;
    Ref<Label> mWarOption, mStageTxt, mRoundLeftTxt, mReplayLabel, mLeagueMedalLabel, mMyId;
    std::array<Ref<VeskWarStar>, 5> mStars;

    const WarKind* mKind = &warKind(0);
    WarReplay mReplay;
    WarLeagueScore mScore;
    Callback<> mCardPopupExit;
    float mSpeed = 1; // to which a pause returns
    bool mStarted = false, mPaused = false, mEnded = false, mShowsResult = false;
};
