#pragma once

#include "bases/CostRows.h"
#include "bases/Popup.h"
#include "core/Server.h"
#include "engine/controls/Button.h"
#include "fleet/design/ShipPart.h"

/// Replaces one part of a fleet, or its hull, on the server. After a new weapon or hull it renames the fleet to match.
class VeskFleetModifyPopup : public Popup
{
public:
    struct Change {
        int slot = 0;
        int kind = kHullSlot;
        int currentId = 0, newId = 0;
    };

    VeskFleetModifyPopup() : Popup(tags::VeskFleetModifyPopup, 606) {}
    /// `changed` runs once the stored list has the change.
    static void show(const Change& change, const Callback<>& changed);

    void bind(Binder& layout) override;

protected:
    void fill() override;
    void closed() override;

private:
    Fleet fleet() const { return {kFleetList, mChange.slot}; }
    bool isHull() const { return mChange.kind == kHullSlot; }
    void showCosts();
    void showCell(Node* place, int id);
    void onButtonModifyConfirmClicked();
    void onCloseClicked() { close(); }
    void onRecvChange(const Reply& reply);
    void requestFleetNameChange();
    void onRecvName(const Reply& reply);
    void tellChange();

    Change mChange;
    Callback<> mChanged;
    /// The server has made the change; the stored list has it.
    bool mDone = false, mStored = false;

    CostRows mCosts;
    Ref<Label> mTitlePopupModify, mShipModifyNum;
    Ref<Node> mItemOrg, mItemChange; // the places of the two parts
    Ref<Node> mNoItem;
    Ref<Button> mButtonModifyConfirm;
};
