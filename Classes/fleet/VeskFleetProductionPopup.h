/*
 * Works on the fleet in mSlot of the record that the base class holds. The overrides fill in the
 * steps of ShipOrderPopup, and the private methods keep the slider, the count and the shown price
 * in step.
 */
#pragma once

#include "engine/controls/Slider.h"
#include "fleet/ShipOrderPopup.h"

/// Orders new ships for one fleet, as many as its hero can still command.
class VeskFleetProductionPopup : public ShipOrderPopup
{
public:
    VeskFleetProductionPopup() : ShipOrderPopup(608) {}
    static void show(const std::string& record, int slot, const Callback<>& delivered, const Fetch& fetch,
                     const Callback<>& afterShop = {});

    void bind(Binder& layout) override;

protected:
    void fill() override;
    void showPrices() override { setCount(mCount); }
    void sendOrder() override;
    void storeShips() override;
    std::string fleetName() const override { return fleet().name(); }

private:
    // Built anew on each call, so it goes by the current mRecord and mSlot.
    Fleet fleet() const { return {mRecord, mSlot}; }
    /// Fleets in reserve draw no energy.
    bool isDeployed() const { return mSlot < kPositions; }
    void makeSlider();
    void showSlider(bool shown);
    void setCount(int64_t count);
    void block(Label* message, CostRow lacking);
    void valueChanged();

    int mSlot = 0;
    // mCount is the number now chosen; mShipsAfterwards means nothing until sendOrder() sets it.
    int64_t mCount = 1, mShipsAfterwards = 0;
    Ref<Label> mShipNum, mShipNumReserve, mShipProductionMax, mMsgNoProduction, mMsgShortEnergy;
    Ref<Node> mSlideContainer, mShipProductionNumTxt, mShipProductionMin, mShipUnit;
    Ref<Sprite> mSliderTrack, mSliderProgress, mSliderThumb;
    const Ref<Slider> mSlider = create<Slider>();
};
