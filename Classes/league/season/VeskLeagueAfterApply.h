#pragma once

#include "kvext/KvProgressCircleElement.h"
#include "league/LeaguePage.h"
#include "league/VeskLeagueGradeOne.h"
#include "league/battles/VeskLeagueFormationOne.h"

/// The wait for the round: the player's grade, the time left, and the fleets that will defend.
class VeskLeagueAfterApply : public LeaguePage
{
public:
    VeskLeagueAfterApply() : LeaguePage(2905) {}
    void bind(Binder& layout) override;

protected:
    void fill() override;
    void refreshRemainTime(int seconds) override;

private:
    void showFormation();
    void goFormation();
    void onButtonViewFormationClicked();
    void onButtonChangeFormationClicked();

    Ref<Label> mSeasonInfo, mRoundInfo, mTime, mFormationDesc1, mFormationDesc2;
    Ref<VeskLeagueGradeOne> mLeagueGrade;
    VeskLeagueFormationOne::Slots mSlot;
    Ref<Sprite> mFormationMiniImg;
    Ref<Node> mTimeProgressContainer;
    std::unique_ptr<KvProgressCircleElement> mProgress;
};
