#pragma once

#include "bases/ListCell.h"
#include "fleet/list/VeskFleetOwn.h"

/// The last cell of the fleet list: sells one more fleet slot.
class VeskFleetOwnOneUnlock : public ListCell
{
public:
    VeskFleetOwnOneUnlock() : ListCell(601) {}
    void setOwner(VeskFleetOwn* owner) { mOwner = owner; }
    void bind(Binder& layout) override;

private:
    void onBackButtonClicked();
    void send_A05110();

    Weak<VeskFleetOwn> mOwner;
};
