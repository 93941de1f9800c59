#pragma once

#include "hero/HeroPage.h"
#include "hero/VeskHeroOneLarge.h"

class HeroPopup;
class TrainingMenu;

/// A single hero on the large card, to be trained, put in reserve or dismissed. The training popups only choose: this
/// screen sends their requests and shows what comes of them (HeroTraining.cpp).
class VeskHeroManage : public HeroPage
{
public:
    enum TrainKind { kTrainNothing = -1, kTrainStat, kTrainSkill, kTrainAbility, kTrainLeader, kTrainExperience };

    VeskHeroManage();

    int heroIndex() const { return mHeroIndex; }
    /// The hero's own values, and what the trons add.
    const HeroFigures& figures() const { return mVeskHeroOneLarge->figures(); }
    /// Shows another hero of the stored list; without one the own list comes back.
    void changeHero(int index);

    /// Asks what a training would take; the reply opens its popup.
    void beginTraining(TrainKind kind);
    /// The trainings of ability, skill, stats and unique skill, once the player has confirmed them.
    void send_A16009();
    void send_A16012();
    void send_A16017();
    void send_A16066();
    void showHeroSkillEnhancePopup();
    void showHeroSkillEnhanceConfirmPopup();
    HeroPopup* showHeroStatProgramPopup();
    void showHeroExpEffectPopup(int itemId, int count);

    void bind(Binder& layout) override;

private:
    void fill() override;
    void updateHeroData();
    void updateButton();
    void refreshHero();
    void returnToList(float dt = 0);
    HeroPopup* showPopup(const char* layout);

    void onButtonHeroActivateClicked();
    void onButtonHeroFireClicked();
    void onButtonHeroUnifyClicked();
    template <TrainKind kind> void onTrainClicked() { beginTraining(kind); }
    void onHeroFullClicked();
    void showHeroInitiatePopup() { showPopup("VeskHeroInitiatePopup"); }

    void send(const char* request, const char* endpoint, const char* heroField = "h_id");
    void send_A16000();
    void send_A16003();
    void send_A16015();
    void send_A16019();
    void send_A16069();
    void onRecvPacket(const Reply& reply);
    void onRecvTraining(const Reply& reply);
    void onRecvExperience(const Reply& reply);
    void showTrainingResult(const char* text, void (VeskHeroManage::*next)());
    void refresh_C16017();

    int mHeroIndex = -1;
    int64_t mHeroId = 0;
    std::string mFullImagePath;
    TrainKind mTrainKind = kTrainNothing;
    int mExpItemId = 0, mExpItemCount = 0;
    bool mCloseMenuOnRefresh = false;
    Weak<TrainingMenu> mTrainingMenu;

    Ref<VeskHeroOneLarge> mVeskHeroOneLarge;
    Ref<Label> mHeroOwnContent;
    Ref<Button> mButtonHeroSkill, mButtonHeroAbility, mButtonHeroLeader, mButtonHeroUnify, mButtonHeroActivate;
    Ref<Node> mHeroFullButtonNode;
};
