/*
 * Lets the player plan level-ups for a hero and pay for them with experience items. A step button
 * raises the planned `mTotal` and `mPreviewLevel` at once, while `mShownLevel` follows one level
 * at a time as the bar fills. During that filling `mAnimating` makes the step, revert, train and
 * cancel buttons do nothing. Nothing is sent until the train button has closed the popup, after
 * which `handOver` passes the total to the owner.
 */
#include "training/VeskHeroExpTrainPopup.h"

#include "bases/Bars.h"
#include "bases/Reward.h"
#include "core/OwnEmpire.h"
#include "data/DataHeroLevel.h"
#include "data/Terms.h"
#include "engine/controls/Touches.h"
#include "engine/layouts/Layout.h"
#include "engine/time/Action.h"
#include "hero/HeroRecord.h"

#include <algorithm>

namespace
{
constexpr int kView = 410;
constexpr int kExperienceItem = 100;
// In the order of the buttons 1 to 3: `bind` and `updateOptions` both go by the place in this
// array.
constexpr int kSteps[] = {1, 5, 10};
constexpr float kOneLevelSeconds = 0.2f, kManyLevelsSeconds = 1;

int64_t beginOf(int level)
{
    return DataHeroLevel::getLevelMinExp(level).number();
}

float shareOfLevel(int level, int64_t exp)
{
    const HeroExperience within(exp, beginOf(level), DataHeroLevel::getLevelMaxExp(level).number());
    return shareOf(within.progress, within.span);
}
} // namespace

VeskHeroExpTrainPopup::VeskHeroExpTrainPopup() : TrainingPopup(tags::VeskHeroExpTrainPopup, kView) {}

void VeskHeroExpTrainPopup::bind(Binder& layout)
{
    TrainingPopup::bind(layout);
    BIND(layout, mTrainButton, mRevertButton, mHeroCurLevel, mHeroAddLevel, mHeroAddLevelSign, mArrow, mTrainNum,
         mCurExpBar, mTrainExpBar);
    for (int n = 1; Option & option : mOptions) {
        layout.row(n++, {{"mTrainItem%d", option.button},
                         {"mEnableNode%d", option.available},
                         {"mDisableNode%d", option.unavailable},
                         {"mProgramCalcAmount%d", option.cost},
                         {"mProgramHaveAmount%d", option.owned}});
    }
    layout.button("onLevelUpButtonClicked1", this, &VeskHeroExpTrainPopup::onLevelUpButtonClicked<kSteps[0]>);
    layout.button("onLevelUpButtonClicked2", this, &VeskHeroExpTrainPopup::onLevelUpButtonClicked<kSteps[1]>);
    layout.button("onLevelUpButtonClicked3", this, &VeskHeroExpTrainPopup::onLevelUpButtonClicked<kSteps[2]>);
    layout.button("onRevertButtonClicked", this, &VeskHeroExpTrainPopup::onRevertButtonClicked);
    layout.button("onTrainButtonClicked", this, &VeskHeroExpTrainPopup::onTrainButtonClicked);
    layout.button("onCancelButtonClicked", this, &VeskHeroExpTrainPopup::onCancelButtonClicked);
}

void VeskHeroExpTrainPopup::backKeyPressed()
{
    // The back key closes the popup even while the bar fills, unlike the cancel button.
    touches().beforePress(this);
    close();
}

void VeskHeroExpTrainPopup::updateData()
{
    // Also serves as the revert: the plan is dropped and the stored hero is shown again.
    const JsonView level = hero().at("level");
    mPreviewLevel = mShownLevel = level.at("cur").integer();
    mHeroExp = level.at("exp").integer();
    mTotal = 0;
    setText(mHeroCurLevel, std::to_string(mShownLevel));
    showReachedLevel(false);
    showExperience(mHeroExp, level.at("prev_exp").integer(), level.at("next_exp").integer());
    setShown({mCurExpBar->parent(), mTrainExpBar->parent()}, true);
    setBar(mCurExpBar, shareOfLevel(mShownLevel, mHeroExp), 1);
    setShown(mTrainExpBar, false);
    updateOptions();
}

int64_t VeskHeroExpTrainPopup::costOf(int levels) const
{
    // One item counts as one point of experience, so the difference is a number of items. If the
    // level aimed at begins at 500 and `resultExp()` is 420, the cost is 80.
    return beginOf(mPreviewLevel + levels) - resultExp();
}

void VeskHeroExpTrainPopup::updateOptions()
{
    setEnabled(mRevertButton, mPreviewLevel != hero()("level.cur").integer());
    setEnabled(mTrainButton, mTotal > 0);
    // What the plan has taken is off already: 1000 owned and 300 planned leave 700.
    const int64_t owned = itemsIn(store("C16068.inventory"), kExperienceItem) - mTotal;
    for (int n = 0; const Option& option : mOptions) {
        // Steps beyond the player's own level are unavailable: at own level 20 and preview level
        // 17, 1 is possible and 5 is not, as it would reach 22.
        const int levels = kSteps[n++];
        const int64_t cost = costOf(levels);
        // A level that the table lacks would cost less than nothing.
        const bool available = mPreviewLevel + levels <= ownLevel() && cost >= 0;
        setText(option.cost, std::to_string(std::max<int64_t>(cost, 0)) + " /");
        setText(option.owned, "(" + std::to_string(owned) + " " + term("own") + ")");
        setAlarmed(option.cost, available && cost > owned, kPlainText);
        setShown(option.available, available);
        setShown(option.unavailable, !available);
        // Keeps the plan within the stock, since the handler itself doesn't compare cost and
        // items.
        setEnabled(option.button, available && cost <= owned);
    }
}

void VeskHeroExpTrainPopup::showExperience(int64_t exp, int64_t begin, int64_t end)
{
    const HeroExperience within(exp, begin, end);
    setText(mTrainNum, "XP " + std::to_string(within.progress) + " / " + std::to_string(within.span));
}

void VeskHeroExpTrainPopup::showReachedLevel(bool shown)
{
    setText(mHeroAddLevel, std::to_string(mShownLevel));
    setShown(mHeroAddLevel, shown);
    setShown(mHeroAddLevelSign, shown);
    setShown(mArrow, shown);
}

// --- A step, and the bar that fills once for each of its levels ---

template <int levels> void VeskHeroExpTrainPopup::onLevelUpButtonClicked()
{
    if (mAnimating)
        return;
    // Taken before the total grows, as the bar starts there. `costOf` counts from `mPreviewLevel`,
    // so the total has to be raised before the level.
    const int64_t before = resultExp();
    mTotal += costOf(levels);
    mPreviewLevel += levels;
    updateOptions();
    showExperience(resultExp(), beginOf(mPreviewLevel), DataHeroLevel::getLevelMaxExp(mPreviewLevel).number());
    // Five levels take 0.2 seconds each and ten take 0.1, one second in all; a single level takes
    // 0.2.
    mSecondsPerLevel = levels > 1 ? kManyLevelsSeconds / levels : kOneLevelSeconds;
    fillLevel(before);
}

void VeskHeroExpTrainPopup::fillLevel(int64_t fromExp)
{
    mAnimating = true;
    setBar(mTrainExpBar, 1, 1);
    mTrainExpBar->stopAllActions();
    mTrainExpBar->setScale(shareOfLevel(mShownLevel, fromExp), 1);
    mTrainExpBar->run(act::scaleTo(mSecondsPerLevel, 1, 1));
    // The wait runs on the popup and not on the bar, whose actions are stopped for each level.
    run(act::sequence({act::wait(mSecondsPerLevel), act::call(this, &VeskHeroExpTrainPopup::levelFilled)}));
}

void VeskHeroExpTrainPopup::levelFilled()
{
    ++mShownLevel;
    showReachedLevel(true);
    setShown(mCurExpBar, false);
    // A step from level 7 to 12 comes here five times; the fifth finds both levels equal and ends
    // the filling.
    if (mShownLevel < mPreviewLevel)
        return fillLevel(0);
    setShown(mTrainExpBar, false); // a step ends exactly where its level begins
    mAnimating = false;
}

void VeskHeroExpTrainPopup::onRevertButtonClicked()
{
    if (!mAnimating)
        updateData();
}

void VeskHeroExpTrainPopup::onTrainButtonClicked()
{
    if (!mAnimating)
        closeThen(this, &VeskHeroExpTrainPopup::handOver);
}

void VeskHeroExpTrainPopup::onCancelButtonClicked()
{
    if (!mAnimating)
        close();
}

void VeskHeroExpTrainPopup::handOver()
{
    if (owner)
        owner->send_A16069(kExperienceItem, static_cast<int>(mTotal));
}
