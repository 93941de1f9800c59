#pragma once

#include "core/Store.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"
#include "hero/HeroPopup.h"

#include <array>

class Reply;

/// Retires the managed hero and passes what it has learnt to another: a part for nothing, or more for crystals.
class VeskHeroInitiatePopup : public HeroPopup
{
public:
    VeskHeroInitiatePopup();

    void bind(Binder& layout) override;
    void backKeyPressed() override;
    /// The heir's level-ups come after the effect and what it has brought.
    bool holdsNotices() const override { return mResultToCome || HeroPopup::holdsNotices(); }

private:
    enum Mode { kNormal = 1, kAdvanced = 2 };
    /// The hero who retires, or the heir.
    struct Side {
        void bind(Binder& layout, const std::string& suffix);
        void show(const JsonView& hero) const;
        Ref<Sprite> image, grade, skillIcon, abilityIcon;
        Ref<Label> level, skill, ability;
    };

    void fill() override;
    void updateHeroes();
    void updateHeroInitiate();

    void onHeroButtonClicked();
    void assignHero(int heir);
    void onOptionClicked(Object* sender);
    void onTransferClicked();
    void onCloseClicked() { close(); }

    void send_A16117();
    void send_A16118();
    void startInitiateEffect();
    void endInitiateEffect(float dt);
    void showActionHeroInitiatePopup();
    void nextStep();
    void goVeskHeroManage();

    int mHeirId = 0;
    Mode mMode = kNormal;
    bool mHasPreview = false;
    bool mRetired = false; // from then on it runs its course
    bool mResultToCome = false;

    Side mSource, mTarget;
    Ref<Node> mHeroToNode, mHeroSelect, mAdvanceNode, mEffectNode;
    Ref<Button> mHeroButton, mOptionOff, mOptionOn, mButton0, mButton1, mAdvanceButton;
    Ref<Label> mCrystalValue;
    std::array<Ref<Label>, 3> mPassingLabel, mPassing;
};
