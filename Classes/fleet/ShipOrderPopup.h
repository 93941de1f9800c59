#pragma once

#include "bases/CostRows.h"
#include "bases/Popup.h"
#include "core/StateWatch.h"
#include "engine/controls/Button.h"
#include "fleet/Fleet.h"

/// The base of popups that order ships: the costs, the request, the announcement, and at its end the new ships in
/// the stored fleets. The server decides whether the empire can pay; what it lacks is only marked.
class ShipOrderPopup : public Popup
{
public:
    /// Fetches fleets anew, and then takes the next step.
    using Fetch = Callback<const ReplyHandler&, const Question&>;
    /// `record` is the stored reply whose fleets get the ships, and `fetch` brings it; `delivered` is told when they
    /// have.
    void open(const std::string& record, const Callback<>& delivered, const Fetch& fetch);
    void bind(Binder& layout) override;

protected:
    enum CostRow { kActionPoints, kGold, kMineral, kEnergy };

    explicit ShipOrderPopup(int view) : Popup(tags::ShipOrderPopup, view) {}

    /// Runs when fleets with new prices have come.
    virtual void showPrices() { fill(); }
    void showOrder(const ShipOrder& order, bool drawsEnergy);
    void send(const std::string& request, const std::string& page, const std::vector<Argument>& arguments = {});
    virtual void sendOrder() = 0;
    /// They may stand in the record already, if it was fetched after a lost answer.
    virtual void storeShips() = 0;
    /// For `storeShips`. In the formation, new ships serve at once.
    void setShips(int slot, int64_t ships) const;
    /// The name that the announcement of new ships gives.
    virtual std::string fleetName() const { return ""; }

    std::string mRecord = kFleetList;
    CostRows mCosts;
    Ref<Button> mButtonShipProductionConfirm;
    Ref<Label> mShipProductionNum;

private:
    void onButtonShipProductionConfirmClicked();
    void announceShips();
    void nextStep();

    Callback<> mDelivered;
    Fetch mFetch;
    StateWatch mPrices;
};
