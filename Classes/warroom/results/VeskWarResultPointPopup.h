#pragma once

#include "bases/ResultPopup.h"
#include "engine/drawing/Label.h"
#include "warroom/results/BattleResult.h"

/// The first popup after most battles: won or lost, and the points for the race or the event.
class VeskWarResultPointPopup : public ResultPopup
{
public:
    VeskWarResultPointPopup() : ResultPopup(tags::kBattleResult) {}
    void bind(Binder& layout) override;

protected:
    void fill() override;
    void appeared() override;
    void goOn() override;

private:
    void showTitle();
    void showEventPoints(Label* number, Label* caption);
    void showBossMessage();
    void showRacePoints();
    void showBalance(int64_t own, int64_t other, int64_t gain);
    void showBreakReward();
    void stopAutoWar(float dt);

    const WarKind* mKind = nullptr;
    BattleResult mResult;
    bool mRisen = false; ///< the title has made room for the points

    Ref<Label> mResultTxt, mResultTxtAlt, mMsg, mMsg2, mMyPoint, mTargetPoint;
    Ref<Label> mPointNumber, mPointNumber2;
    Ref<Sprite> mBackImage, mPointBooster, mMyRaceIcon, mTargetRaceIcon;
    Ref<Node> mPoints, mPointFever, mResultGroup, mBalanceBar, mBalanceRest, mBalanceBarActive, mArrowHL1,
        mSkipBackImage;
};
