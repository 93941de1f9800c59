#pragma once

#include "kv/Dialog.h"

/// The one-button dialog: a message, an error.
class Popup1Full : public Dialog
{
public:
    Popup1Full() : Dialog(tags::Popup1Full, 2200) {}
    /// After a break battle that an error has cut short, it is followed by the offer to repeat that.
    void setIsError() { mIsError = true; }

    void bind(Binder& layout) override;
    /// Confirms.
    void backKeyPressed() override;

protected:
    void closed() override;
    void closedWithoutAnswer() override;

private:
    bool mIsError = false;
};
