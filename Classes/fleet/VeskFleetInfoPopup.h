#pragma once

#include "bases/Popup.h"
#include "fleet/FleetSheet.h"

/// A fleet's details in the war room, to be read only.
class VeskFleetInfoPopup : public Popup
{
public:
    VeskFleetInfoPopup() : Popup(tags::VeskFleetInfoPopup, 600) {}
    /// Of a slot in a stored reply. `replace` runs after it has closed, when the player wants another fleet there.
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
