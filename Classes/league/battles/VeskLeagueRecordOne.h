#pragma once

#include "bases/AgeText.h"
#include "engine/drawing/Label.h"
#include "league/EmpireSigns.h"
#include "league/VeskLeagueStar.h"

/// One recorded battle: against whom, when, and the stars it brought.
class VeskLeagueRecordOne : public Node
{
public:
    void setJsonData(bool defence, const Json::Value& record);

    /// Handed the record whose replay the player wants.
    Callback<const Json::Value&> onReplay;

    void bind(Binder& layout) override;

private:
    void onReplayButtonClicked() { onReplay(mData); }

    Json::Value mData;
    AgeText mAge;
    EmpireSigns mSigns;
    Ref<Sprite> mAttackDefense;
    Ref<Label> mRecord, mTime;
    Ref<VeskLeagueStar> mPoint;
    Ref<Node> mAttackMe;
};
