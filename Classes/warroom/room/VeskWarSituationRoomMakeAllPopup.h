#pragma once

#include "fleet/ShipOrderPopup.h"

/// Fills every fleet of the formation up to its hero's command, with one order.
class VeskWarSituationRoomMakeAllPopup : public ShipOrderPopup
{
public:
    VeskWarSituationRoomMakeAllPopup() : ShipOrderPopup(1503) {}
    void bind(Binder& layout) override;

protected:
    void fill() override;
    void sendOrder() override;
    void storeShips() override;

private:
    Ref<Label> mScaleNum;
};
