#pragma once

#include "bases/Popup.h"
#include "engine/drawing/Label.h"
#include "store/prizes/TronSheet.h"

/// Shows the tron that a product or reward would give.
class VeskMarketTronInfoPopup : public Popup
{
public:
    VeskMarketTronInfoPopup() : Popup(tags::VeskMarketTronInfoPopup, 1001) {}
    void updateData(const JsonView& tron) { mSheet.show(tron); }
    void bind(Binder& layout) override;

private:
    void onCloseClicked() { close(); }

    TronSheet mSheet;
    Ref<Label> mDesc;
};
