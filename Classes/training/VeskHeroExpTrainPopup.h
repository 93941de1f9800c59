/*
 * Declares an experience popup that keeps a chosen total apart from the hero's own experience, so
 * a preview can be built up, reverted or trained. Three options pair a button with their own cost
 * and owned labels, and the level fill has its own state beside the totals.
 */
#pragma once

#include "engine/controls/Button.h"
#include "training/TrainingPopup.h"

#include <array>

/// Lifts a hero by 1, 5 or 10 levels a step, as far as the empire's own level, for experience points.
class VeskHeroExpTrainPopup : public TrainingPopup
{
public:
    VeskHeroExpTrainPopup();

    void bind(Binder& layout) override;
    void backKeyPressed() override;

private:
    struct Option {
        Ref<Button> button;
        Ref<Node> available, unavailable;
        Ref<Label> cost, owned;
    };

    /// Back to no step at all.
    void updateData() override;
    // With mHeroExp at 1200 and mTotal at 300 this gives 1500; mHeroExp itself stays as it was.
    int64_t resultExp() const { return mHeroExp + mTotal; }
    int64_t costOf(int levels) const;
    void updateOptions();
    void showExperience(int64_t exp, int64_t begin, int64_t end);
    void showReachedLevel(bool shown);

    void fillLevel(int64_t fromExp);
    void levelFilled();

    // The step is a template argument, so each button can have a handler that takes no parameters.
    template <int levels> void onLevelUpButtonClicked();
    void onRevertButtonClicked();
    void onTrainButtonClicked();
    void onCancelButtonClicked();
    void handOver();

    int64_t mHeroExp = 0, mTotal = 0;
    int mPreviewLevel = 0, mShownLevel = 0;
    float mSecondsPerLevel = 0;
    bool mAnimating = false;

    Ref<Button> mTrainButton, mRevertButton;
    Ref<Label> mHeroCurLevel, mHeroAddLevel, mTrainNum;
    Ref<Node> mHeroAddLevelSign, mArrow, mCurExpBar, mTrainExpBar;
    std::array<Option, 3> mOptions;
};
