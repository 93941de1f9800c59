#pragma once

#include "probe/cards/ProbeCardPopup.h"

/// Up to five rewards lie face up, and the player takes one.
class VeskRewardType3Popup : public ProbeCardPopup
{
public:
    VeskRewardType3Popup() : ProbeCardPopup(tags::VeskRewardType3Popup, "type3", 0) {}

protected:
    bool shuffles() const override { return false; }
    void pick(int card) override;
    void picked(int card) override;
};
