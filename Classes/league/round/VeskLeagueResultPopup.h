#pragma once

#include "bases/ResultPopup.h"

/// How the empire ended the round, and the league it plays in next.
class VeskLeagueResultPopup : public ResultPopup
{
public:
    VeskLeagueResultPopup() : ResultPopup(tags::VeskLeagueResultPopup) {}
    void bind(Binder& layout) override;

protected:
    void fill() override;

private:
    void updateData();

    Ref<Label> mRank, mResultMsg0, mResultMsg1;
    Ref<Sprite> mWinnerTrophy;
};
