#pragma once

#include "bases/Popup.h"
#include "engine/controls/Button.h"
#include "engine/controls/ScrollView.h"

/// The terms of use: agreeing lets the title go on, disagreeing ends the game. It has no tag, so no back key closes it.
class VeskTos : public Popup
{
public:
    /// The stored setting that remembers the agreement.
    static constexpr const char* kAgreed = "key_tos_agree";

    VeskTos() : Popup(kNoTag, 0) {}
    static bool isAgreed();

    template <class T> void setButton0KCallback(T* target, void (T::*method)()) { mAgree = {target, method}; }
    void bind(Binder& layout) override;

protected:
    void fill() override;
    void closed() override;

private:
    /// Puts a text at that height and gives the height above it.
    float addParagraph(const std::string& text, float y);
    void onButton0Clicked();
    void onButtonCancelClicked();
    void onCloseClicked() {}

    Ref<Label> mBodyText;
    Ref<Button> mButton0, mButtonCancel;
    Ref<ScrollView> mBodyScroll;
    bool mAgreed = false;
    Callback<> mAgree;
};
