#pragma once

#include "bases/Popup.h"

/// Says for two seconds that a mission is complete; the screen beneath goes on working.
class VeskMissionCompletePopup : public Popup
{
public:
    VeskMissionCompletePopup() : Popup(tags::VeskMissionCompletePopup) {}

    void bind(Binder& layout) override;
    bool blocksScene() const override { return false; }

protected:
    void appeared() override;

private:
    void hidePopup(float dt) { close(); }
    void onCloseClicked() { close(); }
};
