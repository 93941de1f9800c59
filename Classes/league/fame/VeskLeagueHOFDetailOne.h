#pragma once

#include "core/Store.h"
#include "player/RankingRow.h"

/// One place of a season's ranking: what the ranking counts, and the empire's stars.
class VeskLeagueHOFDetailOne : public RankingRow
{
public:
    VeskLeagueHOFDetailOne() : RankingRow({.figures = {"mPoint0", "mPoint1"}}) {}
    void setData(const JsonView& entry);
    void bind(Binder& layout) override;

private:
    Ref<Sprite> mRaceIcon;
};
