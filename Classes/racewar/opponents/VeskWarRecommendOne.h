#pragma once

#include "bases/PowerBar.h"
#include "core/StateWatch.h"
#include "core/Store.h"
#include "player/VeskTitleIconSmall.h"

/// One opponent: a guess at the power of its fleets, and what a victory would bring.
class VeskWarRecommendOne : public Node
{
public:
    /// An entry of "C07200"."recomm_list". The guess is another one each time.
    void setData(const JsonView& opponent, const Callback<int64_t>& attack);
    bool isRecommended() const { return mRecommandIcon->isVisible(); }
    Button* attackButton() const { return mBtnAttack; }

    void bind(Binder& layout) override;

private:
    void showOwnMeans();
    void showPower();
    void showWinPoints(int level, int64_t power);
    void onButtonClicked() { mAttack(mEmpireId); }

    int64_t mEmpireId = 0;
    int64_t mGuess = 0; // of the fleet's power: off by up to a tenth, and told as a range of another tenth
    Callback<int64_t> mAttack;
    PowerBar mPower;
    StateWatch mOwnMeans;
    Ref<Label> mName, mLevel, mMeContent, mEnemyContent, mIfWin, mWinPoint;
    Ref<Node> mEnemyContentBox, mRecommandIcon, mVsCurBarRight;
    Ref<Sprite> mExpDoubleMark, mRaceIcon;
    Ref<Button> mBtnAttack;
    Ref<VeskTitleIconSmall> mTitleIconSmall;
};
