#pragma once

#include "bases/Popup.h"
#include "mission/bonus/VeskDailyOpenEventPopupOne.h"

#include <array>

class Reply;

/// The seven days of the newcomers' event; the one that was reached last gets its stamp. No screen opens it.
class VeskDailyOpenEventPopup : public Popup
{
public:
    VeskDailyOpenEventPopup() : Popup(tags::VeskDailyOpenEventPopup) {}
    void bind(Binder& layout) override;
    /// Takes the event's state, which the opener has asked for.
    void onRecvPacket(const Reply& reply);

protected:
    void fill() override { updateData(); }

private:
    void updateData();
    void onConfirmButtonClicked() { close(); }

    std::array<Ref<VeskDailyOpenEventPopupOne>, 7> mDayGroup;
};
