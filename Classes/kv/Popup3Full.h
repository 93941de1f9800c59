#pragma once

#include "kv/ChoiceDialog.h"

/// The three-button dialog.
class Popup3Full : public ChoiceDialog
{
public:
    static constexpr int kTag = 24;
    Popup3Full() : ChoiceDialog(kTag, 2202) {}
    /// The exter change dialog is cancelled with its third button, the others are closed.
    void backKeyPressed() override;

    void setButton2Text(const std::string& text) { setTitle(mButton2, text); }
    void setButton2Callback(const Callback<>& callback) { setAnswer(kThird, callback); }
    template <class T, class Method> void setButton2Callback(T* target, Method method)
    {
        setAnswer(kThird, target, method);
    }

    void bind(Binder& layout) override;
    void onButton2Clicked(Object* sender, ControlEvent event);

private:
    Ref<Button> mButton2;
};
