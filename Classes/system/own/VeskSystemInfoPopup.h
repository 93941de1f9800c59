#pragma once

#include "bases/Popup.h"
#include "core/StoredClock.h"
#include "engine/controls/Button.h"
#include "system/ModuleGauges.h"

class Reply;

/// One star system with its modules: activates it, builds or upgrades it, or fits an identified module into it.
class VeskSystemInfoPopup : public Popup
{
public:
    enum Mode { kFit, kFitted, kSystem };

    VeskSystemInfoPopup() : Popup(tags::VeskSystemInfoPopup) {}

    /// `changed` runs when the popup has gone after something was done.
    static void show(Mode mode, int systemId, const Callback<>& changed);

    void backKeyPressed() override;
    void timelineEnded(const std::string& name) override;
    void bind(Binder& layout) override;

private:
    void fill() override;
    void appeared() override;
    void updateFitting();
    void updateLevel();
    void updateButtons();
    void refreshRemainTime(int seconds);
    /// To the kind of the identified module, from 0; may lead nowhere.
    int road() const;

    void onHelpButtonClicked();
    void onUpgradeButtonClicked();
    void onApplyButtonClicked();
    void onActivateButtonClicked();
    void onCloseClicked();
    void send_A13005();
    /// `done` follows its success.
    void send(const std::string& request, const std::string& page, void (VeskSystemInfoPopup::*done)());

    void moduleAccepted();
    void moveModuleIn();
    void showSystemModuleApplyActionPopup();
    void showSystemUpgradeActionPopup();
    void showSystemActivateResult();
    void showYield();
    /// Closes when the result and the notices have been seen.
    void tellAndClose(int kind, const std::string& title, const std::string& effect = "");
    void closeAndRefreshParent();

    Mode mMode = kSystem;
    SystemRecord mSystem;
    Callback<> mChanged;
    bool mFitting = false; // the module is on its way
    StoredClock mClock;

    Ref<Node> mApplyModuleNode, mApplyButtonNode, mBeforeConstructNode, mEffectNode, mActivateButtonNode;
    Ref<Node> mBeforeConstruct, mActivateEffect;
    std::array<Ref<Node>, SystemRecord::kModuleKinds> mRoad;
    Ref<Sprite> mSystemImage, mApplyModuleImage;
    Ref<Label> mName, mBeforeLevel, mLevel, mEffectText0, mEffectText1, mTime;
    Ref<Button> mApplyButton, mActivateButton, mUpgradeButton;
    ModuleGauges mModules;
};
