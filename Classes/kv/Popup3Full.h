#pragma once

#include "kv/Dialog.h"

/// The three-button dialog.
class Popup3Full : public Dialog
{
public:
    static constexpr int kTag = 24;
    Popup3Full() : Dialog(kTag, 2202) {}
    /// The exter change dialog is cancelled with its third button, the others are closed.
    void backKeyPressed() override;

    void setButton2Text(const std::string& text) { setTitle(mButton2, text); }
    template <class T, class C> void setButton2Callback(T* target, void (C::*method)())
    {
        answer(kThird).set(Callback<>(target, method));
    }
    template <class T, class C> void setButton2Callback(T* target, void (C::*method)(Node*, int))
    {
        answer(kThird).set(Callback<Node*, int>(target, method));
    }
    void bind(Binder& layout) override;
    void onButton2Clicked(Object* sender, ControlEvent event);

private:
    Ref<Button> mButton2;
};
