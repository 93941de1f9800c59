#pragma once

#include "core/Store.h"
#include "player/RankingRow.h"

/// One place in a ranking of the versus event.
class VeskVSEventRankingOne : public RankingRow
{
public:
    VeskVSEventRankingOne() : RankingRow({.level = "mSide"}) {}

    void setData(const JsonView& place);
    void bind(Binder& layout) override;

    /// Told the empire's id.
    Callback<int64_t> onNameChosen;

private:
    void onNameButtonClicked();

    int64_t mEmpireId = 0;
};
