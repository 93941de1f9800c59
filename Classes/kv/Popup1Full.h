#pragma once

#include "kv/Dialog.h"

/// The one-button dialog: a message, an error.
class Popup1Full : public Dialog
{
public:
    static constexpr int kTag = 22;
    Popup1Full() : Dialog(kTag, 2200) {}
    void backKeyPressed() override { onButton0Clicked(nullptr, ControlEvent::None); }

protected:
    void appeared() override {}
    void closed() override;
    void closedWithoutAnswer() override;
};
