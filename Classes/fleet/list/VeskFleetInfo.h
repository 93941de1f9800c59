#pragma once

#include "bases/Page.h"
#include "core/StateWatch.h"
#include "fleet/FleetSheet.h"
#include "fleet/list/VeskFleetOwn.h"

/// One fleet in full, and all that can be done with it: a hero, new ships, a refit, a better hull, its end.
class VeskFleetInfo : public Page
{
public:
    VeskFleetInfo() : Page(600) {}
    void bind(Binder& layout) override;
    void setSlot(int slot, VeskFleetOwn* owner);
    /// The page's heading.
    std::string title() const;

protected:
    void fill() override;

private:
    Fleet fleet() const { return {kFleetList, mSlot}; }
    void updateData();
    /// The stored fleet is another: the panel and the list beneath follow.
    void fleetChanged();
    void reloadData();

    void onButtonMiniAddHeroClicked();
    void onRecv_C16000();
    void heroLeaderShipChk(int heroId);
    void assignHero(int heroId);
    void send_A16004(int heroId);
    void onRecv_C16004();

    void onButtonShipProductionClicked();
    void shipsProduced();
    void onButtonShipModifyClicked();
    void onButtonShipUpgradeClicked();
    void onButtonShipDisbandClicked();

    int mSlot = 0;
    Weak<VeskFleetOwn> mOwner;

    FleetSheet mSheet;
    StateWatch mPrices;
    Ref<Label> mFleetNumber;
    Ref<Button> mButtonMiniAddHero, mButtonShipProduction, mButtonShipModify, mButtonShipUpgrade;
};
