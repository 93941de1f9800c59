#pragma once

#include "bases/Popup.h"
#include "core/StateWatch.h"
#include "engine/controls/Button.h"

/// Asks before ships are scrapped, and shows what they bring: a whole fleet, or those that a new hero can't command.
class VeskFleetAlertPopup : public Popup
{
public:
    VeskFleetAlertPopup() : Popup(tags::VeskFleetAlertPopup, 605) {}
    /// `scrapped` runs when it has closed, if ships are gone.
    static void showDisband(int slot, const Callback<>& scrapped) { show(slot, 0, 0, scrapped); }
    /// The hero gets the fleet afterwards.
    static void showSurplus(int slot, int heroId, int64_t shipCap, const Callback<>& scrapped)
    {
        show(slot, heroId, shipCap, scrapped);
    }

    void bind(Binder& layout) override;

protected:
    void fill() override;
    void closed() override;

private:
    static void show(int slot, int heroId, int64_t shipCap, const Callback<>& scrapped);
    bool assignsHero() const { return mHeroId != 0; }
    int64_t surplus() const;
    void onButtonConfirmClicked();
    void onCloseClicked() { close(); }
    void shipsScrapped();
    void nextStep();

    int mSlot = 0, mHeroId = 0;
    int64_t mShipCap = 0;
    bool mShipsGone = false;
    Callback<> mScrapped;
    StateWatch mPrices;

    Ref<Label> mTitle, mTitleSub, mShipNum, mLeaderControl, mLeaderControlTxt;
    Ref<Label> mGoldNum, mEnergyNum; // what the ships bring: the second is for minerals
    Ref<Button> mButtonConfirm, mButtonCancel;
};
