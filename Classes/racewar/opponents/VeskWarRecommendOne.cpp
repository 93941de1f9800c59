/*
 * Fills one opponent's row and keeps it in step with the player's own strength. setData() reads
 * the entry and draws the guess once; showOwnMeans() then watches the player's fleet power and
 * point doublings, and draws again what depends on them. As mGuess is kept, such a redraw changes
 * the player's side and the bar but not the estimate of the opponent.
 */
#include "racewar/opponents/VeskWarRecommendOne.h"

#include "bases/Fill.h"
#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "kv/KvTween.h"
#include "racewar/WarStatus.h"

using namespace racewar;

namespace
{
constexpr int kRecommendedPercent = 90;
constexpr float kBarSeconds = 0.5f, kTitleGap = 12;
constexpr int64_t kMostPower = 1'000'000'000'000;
} // namespace

void VeskWarRecommendOne::bind(Binder& layout)
{
    mPower.bind(layout);
    BIND(layout, mVsCurBarRight, mName, mLevel, mMeContent, mEnemyContent, mEnemyContentBox, mIfWin, mWinPoint,
         mExpDoubleMark, mRecommandIcon, mRaceIcon, mTitleIconSmall, mBtnAttack);
    layout.button("onButtonClicked", this, &VeskWarRecommendOne::onButtonClicked);
}

void VeskWarRecommendOne::setData(const JsonView& opponent, const Callback<int64_t>& attack)
{
    mEmpireId = opponent("e_id").id();
    mAttack = attack;
    const int level = opponent("level").integer();
    // Holds the power between 0 and kMostPower, so that neither the guess nor the win points start
    // from a negative or huge number.
    const int64_t power = std::clamp<int64_t>(opponent("fleet_power").number(), 0, kMostPower);

    setFittedText(mName, urlDecode(opponent("e_name").text()));
    setText(mLevel, levelText(level));
    setImage(mRaceIcon, Terms::getRaceIconBigPath(otherRace()));
    setEnabled(mBtnAttack, true);
    // Whole division rounds the limit down: at an own level of 55 it is 4950 / 100 = 49, so an
    // opponent of level 49 is recommended. isRecommended() reads this icon's visibility, so hiding
    // it for another reason would change the automatic choice of a target.
    setShown(mRecommandIcon, level >= int64_t{ownLevel()} * kRecommendedPercent / 100);
    mGuess = static_cast<int64_t>(static_cast<double>(power) * (0.9 + 0.2 * KvTween::random()));
    showOwnMeans();
    showWinPoints(level, power);
    mTitleIconSmall->setTitleID(opponent("title").integer(), otherRace());
    // Needs the final name and title, as both widths count. A name 100 wide and an icon 40 wide
    // put the icon 70 + 12 = 82 points left of the name's position.
    const float beside = (mName->boundingBox().size().width + mTitleIconSmall->boundingBox().size().width) / 2;
    setX(mTitleIconSmall, mName->position().x - beside - kTitleGap);
}

/// The war room that opens over it has boosters, and builds ships.
void VeskWarRecommendOne::showOwnMeans()
{
    mOwnMeans.watch([] { return std::pair(pointDoublings(), ownFleetPower()); },
                    {this, &VeskWarRecommendOne::showOwnMeans});
    setShown(mExpDoubleMark, pointDoublings() > 0);
    setImage(mExpDoubleMark, pointDoublings() > 1 ? "img/icon/i-x4.png" : "img/icon/i-x2.png");
    showPower();
}

void VeskWarRecommendOne::showPower()
{
    setText(mMeContent, number_format(ownFleetPower()));
    // A guess of 1050 is shown as 945~1155.
    setText(mEnemyContent, number_format(mGuess - mGuess / 10) + "~" + number_format(mGuess + mGuess / 10));
    mPower.show(ownFleetPower(), mGuess, kBarSeconds);

    const float middle = mVsCurBarRight->parent()->contentSize().width / 2;
    // The label and its box stand at the end of the right bar, or in the middle when that bar is
    // hidden: with a parent 400 wide and a bar of 60, at 260 or 200.
    const float tip = middle + (mVsCurBarRight->isVisible() ? mVsCurBarRight->contentSize().width : 0);
    setX(mEnemyContent, tip);
    setX(mEnemyContentBox, tip);
}

void VeskWarRecommendOne::showWinPoints(int level, int64_t power)
{
    const auto [low, high] = winPoints(level, power);
    setText(mIfWin, term("war_if_win") + " " + term("war_win_point"));
    setText(mWinPoint, std::to_string(low) + (low == high ? "" : " ~ " + std::to_string(high)));
}
