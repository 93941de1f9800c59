#pragma once

#include "bases/Popup.h"
#include "engine/controls/Button.h"
#include "engine/controls/ScrollView.h"
#include "fleet/design/ShipDesign.h"

/// The parts that the empire owns for one slot of a design.
class VeskFleetEquipPopup : public Popup
{
public:
    VeskFleetEquipPopup() : Popup(tags::VeskFleetEquipPopup, 603) {}
    void bind(Binder& layout) override;
    void setSlot(int kind, const ShipDesign& design);

    /// Told (slot kind, part) at the tap.
    Callback<int, const ShipPart&> onChosen;
    /// Told (slot kind, the part's id or -1) when the popup has gone.
    Callback<int, int> onClosed;

protected:
    void fill() override;
    void appeared() override;
    void closed() override { onClosed(mKind, mChosenId); }

private:
    void createList();
    /// Empty for a part that the design doesn't have.
    std::string markOf(int id) const;
    void select(const ShipPart& part);
    void onCloseClicked() { close(); }

    int mKind = kWeaponSlot, mChosenId = -1;
    ShipDesign mDesign;
    Ref<ScrollView> mEquipScroll;
    Ref<Label> mTitleSelect, mAlertMsg;
};
