#pragma once

#include "core/StateWatch.h"
#include "store/exchange/ExchangePage.h"

/// The league's shop, which takes league points for as long as a league runs.
class VeskLeagueMarket : public ExchangePage
{
public:
    VeskLeagueMarket();
    void bind(Binder& layout) override;

protected:
    void updateData() override;

private:
    StateWatch mSeason;
    Ref<Label> mLeaguePoint;
};
