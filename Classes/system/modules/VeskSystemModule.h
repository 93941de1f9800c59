#pragma once

#include "bases/Page.h"
#include "bases/VeskDailyEvent.h"
#include "core/StoredClock.h"
#include "engine/controls/ScrollView.h"
#include "system/modules/VeskSystemModuleAnalysis.h"
#include "system/modules/VeskSystemModuleOne.h"

#include <optional>

class Reply;

/// The modules tab: a sealed module is chosen, identified for gold and time, and then given to one of two star
/// systems. Its source is split into what it shows and what it does (ModuleOrders.cpp).
class VeskSystemModule : public Page
{
public:
    void bind(Binder& layout) override;

private:
    enum State { kNone, kChosen, kIdentifying, kIdentified };
    static constexpr int kDailyLimit = 2;

    /// One of the two systems that an identified module fits.
    struct Candidate {
        Ref<Sprite> icon;
        Ref<Label> name;
        Ref<Button> button;
    };

    // --- What it shows ---
    void fill() override;
    void updateData(bool animate);
    void readState();
    void updateModuleStatus(bool animate);
    void popIn();
    void updateAssignStatus();
    void updateModuleList();
    void markCards();
    void refreshRemainTime(int seconds);
    /// "identify_time" or "identify_gold", for the chosen module's level.
    int64_t identifySetting(const std::string& stem) const;
    int64_t identifySeconds() const { return identifySetting("identify_time") * 60; }
    static int64_t finishPrice();
    static int candidateId(size_t candidate);

    // --- What it does ---
    void onModuleTapped(int itemId);
    void onHelpButtonClicked();
    void onAnalysisButtonClicked();
    void onCompleteButtonClicked();
    template <size_t Number> void onAssignButtonClicked() { offerModuleTo(candidateId(Number)); }
    void offerModuleTo(int systemId);
    /// Opens the system again, to show what it has become.
    void reopenSystem(int systemId);
    void send_A13001();
    void send_A13002();
    void send_A13003();
    void onRecv_C13001();
    void onRecv_C13002(const Reply& reply);
    void onRecv_C13003();
    /// Once for each identification, also across starts of the game.
    void announceCompletionOnce();
    void showSystemModuleCompleteActionPopup();
    void soundEffectReady();

    State mModuleState = kNone;
    int mSelectedModule = 0;
    std::optional<Point> mModuleImageHome;
    StoredClock mClock;

    Ref<Sprite> mModuleImage;
    Ref<VeskSystemModuleAnalysis> mAnalysisEffect;
    Ref<VeskDailyEvent> mDailyEvent;
    Ref<Node> mAnalysisButtonNode, mCompleteButtonNode, mAssignNode, mEstimateTimeLabel, mModuleOverlay, mMsg;
    Ref<Label> mModuleName, mEstimateTime, mLeftTime, mCrystalValue, mChinaLimit;
    Ref<Button> mAnalysisButton, mCompleteButton;
    std::array<Candidate, 2> mCandidates;
    Ref<ScrollView> mScrollView;
};
