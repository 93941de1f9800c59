#pragma once

#include "engine/drawing/Label.h"
#include "league/EmpireSigns.h"

/// The winner of one group.
class VeskLeagueChampionOne : public Node
{
public:
    using RecordRequest = Callback<int64_t, const Json::Value&>;

    void setData(const Json::Value& record);

    /// Handed the winner's empire id and record.
    RecordRequest onRecord;

    void bind(Binder& layout) override;

private:
    void onButtonRecordClicked();

    Json::Value mRecord;
    EmpireSigns mSigns;
    Ref<Label> mLeagueGrade, mGroup, mName, mLevel, mWinPoint;
    Ref<Sprite> mWinnerTrophy;
};
