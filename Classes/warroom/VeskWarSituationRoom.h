#pragma once

#include "bases/Page.h"
#include "core/BeforeNotices.h"
#include "core/Server.h"
#include "core/StateWatch.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"
#include "warroom/WarRoomApi.h"
#include "warroom/room/Arrangement.h"

class VeskFleetSelect;
class VeskMainTop;
class VeskWarSituationRoomOne;

/// The screen before every battle: five positions, the formation, boosters and the attack. Modes open it with
/// `openWarRoom`; without an order it is the formation tab of the fleet scene, and starts no battle.
///
/// Its source is split by concern: RoomFormation.cpp, RoomBattle.cpp and RoomSupplies.cpp.
class VeskWarSituationRoom : public Page, public BeforeNotices
{
public:
    VeskWarSituationRoom();
    ~VeskWarSituationRoom() override;
    void bind(Binder& layout) override;
    void onExit() override;
    bool backPressed() override;
    bool holdsNotices() const override { return mAttacking; }

    void setOrder(const WarOrder& order) { mOrder = order; }
    /// Takes the place of what a running scene shows, until the player goes back.
    void cover(Node* scene);
    /// The stored reply that holds this mode's fleets.
    std::string record() const;

    /// Asks the server for fleets and formation, which drops all that wasn't saved.
    void updateData();
    /// Draws the five positions from the record.
    void updateFleetInfo();
    /// Told when the room has changed the record's fleets.
    Callback<> onFleetsChanged;

    // --- For the slots ---
    void slotTapped(int position);
    void showProductionPopup(int position);

    // --- For the fleet picker ---
    const Positions& positions() const { return mPositions; }
    void setPositions(const Positions& positions);
    void requestSlotChange_A05023();
    /// Makes way for the picker, and marks the slots as something to choose.
    void setSlotActive(bool active);
    void setFleetListLayout(bool listShown);
    void setDetail(bool shown);
    /// Lifts one position out of the dimmed others; -1 for none.
    void enableFleetListOverlayWithChangeSlotOrder(int position);
    Point middleOfSlot(int position) const;

    // --- For the formation choice ---
    int formationId() const { return mFormationId; }
    /// 0 keeps the formation.
    void updateFormationData(int formationId);
    void requestChageFormation_5200(int formationId);
    void setPopupLayout(bool up);

protected:
    void fill() override;
    bool leave() override;

private:
    struct Booster {
        Ref<Node> node, glow;
        Ref<Sprite> icon;
    };
    /// Moves out of a popup's way, and back to where the layout has it.
    struct Group {
        Ref<Node> node;
        Point place;
    };
    /// How far each group moves: the fleets, the formation and its descriptions.
    using Lifts = std::array<float, 3>;
    /// The parts that `cover` took from the scene.
    struct Covered {
        Weak<Node> scene, layer;
        Weak<VeskMainTop> topBar;
        int tag = kNoTag;
    };
    const WarKind& kind() const { return warKind(mOrder.type); }
    bool isFormationTab() const { return mOrder.type == kWarFormationTab; }
    std::vector<Argument> argumentsOf(const WarRequest& request) const;
    void fetchFleets(const ReplyHandler& next, const Question& question = {});
    void onRecvFormation(const Reply& reply);
    void enableTopNav(bool shown);
    void uncover();
    void onBackClicked();
    void onHomeClicked();

    // RoomFormation.cpp
    std::string formationPath() const;
    void bindGroups(Binder& layout);
    void makeWay(const Lifts& lifts);
    void showControls(bool shown);
    VeskFleetSelect* showFleetChangePopup();
    void replaceFleet(int position);
    void onRecvArrangement(const Reply& reply);
    void dropUnsaved();
    void updateLeagueFormationButton();
    void send_A06004();
    void onButtonFleetChangeClicked() { showFleetChangePopup(); }
    void onButtonFormationChangeClicked();
    void onButtonLeagueFormationClicked();

    // RoomBattle.cpp
    void onButtonWarStartClicked() { startBattle(false); }
    void startBattle(bool thenRepeat);
    void attack(bool thenRepeat);
    void beginRun();
    void onRecvRun(const Reply& reply);
    void findRun();
    void sendAttack();
    void onRecvBattle(const Reply& reply);
    void battleUnheard(const Reply& reply);
    void attackFailed();
    bool showRaidAlarm(int bossId);
    void showTip();
    void warStart();
    void replayAs(int type);
    void updateButtonAuto();
    void onButtonAutoClicked();
    void startAutoWar();
    void resumeAutoWarAndSetTarget(float dt);

    // RoomSupplies.cpp
    void bindBoosters(Binder& layout);
    template <int Index> void onBoosterClicked();
    void updateBoosterStatus();
    void boostersChanged();
    void checkBoosterNum(int booster);
    void send_A14010(int item);
    void goBoosterShop();
    void onButtonMakeAllClicked();
    void fleetsChanged();

    WarOrder mOrder{.type = kWarFormationTab};
    Covered mCovered;
    Positions mPositions = kAsSaved;
    int mFormationId = -1; ///< until an answer tells it; later ones leave the chosen one
    /// True from the attack until it fails or the replay begins; there is no way back meanwhile.
    bool mAttacking = false;
    /// An attempt has been paid for, and its first battle not been seen.
    bool mRunBegun = false;
    Weak<VeskFleetSelect> mPicker;

    std::array<Ref<VeskWarSituationRoomOne>, kPositions> mSlot;
    std::array<Group, 3> mGroups;
    std::array<Booster, 4> mBooster;
    StateWatch mBoosters;
    Ref<VeskMainTop> mVeskMainTop;
    Ref<Node> mBackdrop, mTop, mAttackGroup, mBoosterAllNode, mButtonAutoNode, mFleetListOverlay, mFleetChangeBack;
    Ref<Node> mLeagueAttackChance, mBreakAttackChance, mHome, mBack, mButtonFleetChange, mButtonFormationChange;
    Ref<Node> mFleetChangeBackButton, mFormationButtonGroup, mMsg, mButtonSlotSave, mButtonSlotCancel;
    Ref<Label> mFleetTxt, mFormationTxt, mFormationDesc1, mFormationDesc2, mAttackPrice;
    Ref<Sprite> mFormationImg, mFormationMiniImg;
    Ref<Button> mButtonWarStart, mButtonMakeAll, mButtonAuto, mButtonLeagueFormation;
};
