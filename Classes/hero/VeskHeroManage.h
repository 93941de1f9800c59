#pragma once

#include "core/Server.h"
#include "hero/HeroPage.h"
#include "hero/VeskHeroOneLarge.h"

class HeroPopup;
class TrainingMenu;

/// A single hero on the large card, to be trained, put in reserve or dismissed. The training popups only choose: this
/// screen sends their requests and shows what comes of them (HeroTraining.cpp).
class VeskHeroManage : public HeroPage
{
public:
    enum TrainKind { kTrainStat, kTrainSkill, kTrainAbility, kTrainLeader, kTrainExperience };

    VeskHeroManage();

    int heroIndex() const { return mHeroIndex; }
    /// The hero's own values, and what the trons add.
    const HeroFigures& figures() const { return mVeskHeroOneLarge->figures(); }
    /// Shows another hero of the stored list; without one the own list comes back.
    void changeHero(int index);

    /// Asks what a training would take; the reply opens its popup.
    void beginTraining(TrainKind kind);
    /// The trainings of ability, skill and unique skill, once the player has confirmed them; their result tells the
    /// effect that was promised. Then the training of stats.
    void send_A16009(const std::string& effect);
    void send_A16012(const std::string& effect);
    void send_A16066(const std::string& effect);
    void send_A16017();
    void showHeroSkillEnhancePopup();
    void showHeroSkillEnhanceConfirmPopup();
    HeroPopup* showHeroStatProgramPopup();
    void send_A16069(int itemId, int count);
    /// Fetches the heroes, and shows this one as it is now.
    void send_A16000();
    /// The same after a lost answer; `tell` follows if the hero has been trained all the same.
    IfLost tellIfTrained(const std::function<void()>& tell);

    void bind(Binder& layout) override;

private:
    static constexpr int kView = 403;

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

    void send_A16003();
    void send_A16015();
    void send_A16019();

    void train(const char* request, const char* page, const char* result, const std::string& effect = "");
    void refresh_C16017();
    void showHeroExpEffectPopup();
    void closeTraining();

    int mHeroIndex = -1;
    int64_t mHeroId = 0;
    std::string mFullImagePath;
    Weak<TrainingMenu> mTrainingMenu;

    Ref<VeskHeroOneLarge> mVeskHeroOneLarge;
    Ref<Label> mHeroOwnContent;
    Ref<Button> mButtonHeroSkill, mButtonHeroAbility, mButtonHeroLeader, mButtonHeroUnify, mButtonHeroActivate;
    Ref<Button> mButtonHeroFire, mHeroFullButton;
    Ref<Node> mHeroFullButtonNode;
};
