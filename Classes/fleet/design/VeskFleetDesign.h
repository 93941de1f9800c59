#pragma once

#include "bases/Page.h"
#include "fleet/FleetGauges.h"
#include "fleet/design/ShipDesign.h"

#include <optional>

/// A hull with its seven slots. A new design is put together here and saved at once; in a refit the server changes a
/// fleet part by part.
class VeskFleetDesign : public Page
{
public:
    VeskFleetDesign() : Page(604) {}
    /// Both push it on the current tab. `changed` runs after a design was saved, or a part of the fleet replaced.
    static void showNew(int slot, int hull, const Callback<>& changed);
    static void showRefit(int slot, const Callback<>& changed);

    void bind(Binder& layout) override;

protected:
    void fill() override;

private:
    struct Slot {
        Ref<Button> button;
        Ref<Label> content;
        Ref<Sprite> icon;
        int drawnId = -1;
    };

    static VeskFleetDesign* make(int slot, int hull, const Callback<>& changed);
    void updateData();
    void updateSlot(int kind);
    void processTutorialMissionOne();
    void onSlotClicked(Object* sender);
    void equip(int kind, const ShipPart& part);
    void partChoiceClosed(int kind, int chosenId);
    void refitted();
    void onButtonMiniAddFleetClicked();

    int mSlot = 0;
    bool mRefit = false;
    ShipDesign mDesign;
    std::optional<ShipFigures> mPrevious;
    Callback<> mChanged;

    FleetGauges mGauges;
    std::array<Slot, kPartSlots> mSlots;
    Ref<Sprite> mFleetImg;
    Ref<Label> mFleetName, mShipModifyNum;
    Ref<Node> mHpContainer, mShipModifyNumTxt;
    Ref<Button> mButtonMiniAddFleet;
};
