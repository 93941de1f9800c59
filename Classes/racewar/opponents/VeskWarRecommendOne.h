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
    void showDoubleMark();
    void showPower(int64_t power);
    void showWinPoints(int level, int64_t power);
    void onButtonClicked() { mAttack(mEmpireId); }

    int64_t mEmpireId = 0;
    Callback<int64_t> mAttack;
    PowerBar mPower;
    StateWatch mDoublings;
    Ref<Label> mName, mLevel, mMeContent, mEnemyContent, mIfWin, mWinPoint;
    Ref<Node> mEnemyContentBox, mRecommandIcon, mVsCurBarRight;
    Ref<Sprite> mExpDoubleMark, mRaceIcon;
    Ref<Button> mBtnAttack;
    Ref<VeskTitleIconSmall> mTitleIconSmall;
};
