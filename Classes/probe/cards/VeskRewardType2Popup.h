#pragma once

#include "probe/cards/ProbeCardPopup.h"

/// Up to five rewards are shown and shuffled; the server says which of them lies under the card that is picked.
class VeskRewardType2Popup : public ProbeCardPopup
{
public:
    VeskRewardType2Popup() : ProbeCardPopup(tags::VeskRewardType2Popup, "type2", 0) {}

protected:
    void deal() override;
    void pick(int card) override;
    void picked(int card) override;
};
