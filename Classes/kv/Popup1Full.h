#pragma once

#include "kv/Dialog.h"

/// The one-button dialog: a message, an error.
class Popup1Full : public Dialog
{
public:
    Popup1Full() : Dialog(tags::Popup1Full, 2200) {}

    void bind(Binder& layout) override;
    /// Confirms.
    void backKeyPressed() override;

protected:
    void closed() override;
};
