#pragma once

#include "kv/Dialog.h"

/// The one-button dialog: a message, an error.
class Popup1Full : public Dialog
{
public:
    Popup1Full() : Dialog(tags::Popup1Full, 2200) {}
    void bind(Binder& layout) override;
    /// Confirms a message or an error; under another tag it closes without an answer.
    void backKeyPressed() override;

protected:
    void closed() override;
    void closedWithoutAnswer() override;
};
