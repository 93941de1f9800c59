#pragma once

#include "kv/ChoiceDialog.h"

/// The three-button dialog. Its third button cancels, and so do the cross and the back key.
class Popup3Full : public ChoiceDialog
{
public:
    Popup3Full() : ChoiceDialog(tags::Popup3Full, 2202) {}
    void backKeyPressed() override { pressByKey(kClose); }

    void setButton2Text(const std::string& text) { setTitle(mButton2, text); }
    void setButton2Callback(const Callback<>& callback)
    {
        setAnswer(kThird, callback);
        setAnswer(kClose, callback);
    }

    void bind(Binder& layout) override;
    void onButton2Clicked();

private:
    Ref<Button> mButton2;
};
