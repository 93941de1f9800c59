/*
 * Extends the shared ranking row with a race picture and a second figure, for wins.
 */
#pragma once

#include "bases/Fill.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "player/RankingRow.h"

/// One place in the ranking of all empires.
class VeskInfoRankOne : public RankingRow
{
public:
    VeskInfoRankOne() : RankingRow({.figures = {"mPoint", "mWin"}}) {}

    void setRace(int race) { setImage(mImg, Terms::getRaceIconNanoPath(race)); }
    void bind(Binder& layout) override
    {
        // The base binds the shared labels and sizes the figures that show walks, so this call
        // must stay.
        RankingRow::bind(layout);
        BIND(layout, mImg);
    }

private:
    Ref<Sprite> mImg;
};
