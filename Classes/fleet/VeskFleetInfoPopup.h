#pragma once

#include "bases/Popup.h"
#include "fleet/FleetSheet.h"

/// A fleet's details in the war room, to be read only.
class VeskFleetInfoPopup : public Popup
{
public:
    VeskFleetInfoPopup() : Popup(tags::VeskFleetInfoPopup, 600) {}
    /// Shows the fleet in `slot` of the stored `reply`. `replace` runs after closing, when the player wants another one
    /// there.
    static void show(const std::string& reply, int slot, const Callback<>& replace);

    void bind(Binder& layout) override;

protected:
    void fill() override { mSheet.show(Fleet(mReply, mSlot)); }

private:
    void onButton0Clicked() { close(); }
    void onButton1Clicked() { closeThen(mReplace); }

    std::string mReply = kFleetList;
    int mSlot = 0;
    Callback<> mReplace;
    FleetSheet mSheet;
};
