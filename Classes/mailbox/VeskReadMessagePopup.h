#pragma once

#include "bases/AgeText.h"
#include "bases/Popup.h"
#include "engine/controls/Button.h"
#include "engine/controls/ScrollView.h"

#include <array>

/// A message of the operators in full, to be closed, followed to its link or deleted.
class VeskReadMessagePopup : public Popup
{
public:
    VeskReadMessagePopup() : Popup(tags::VeskReadMessagePopup) {}

    /// Once, before it enters. An id that isn't in the stored list shows the first message.
    void setMessage(int64_t id);
    const std::string& link() const { return mLink; }
    void setButton0KCallback(const Callback<>& callback) { mActions[kClose] = callback; }
    void setButton1Callback(const Callback<>& callback) { mActions[kLink] = callback; }
    void setButton2Callback(const Callback<>& callback) { mActions[kDelete] = callback; }
    void bind(Binder& layout) override;

private:
    enum { kClose, kLink, kDelete };

    void hideLinkButton();
    template <int Which> void onButtonClicked() { closeThen(mActions[Which]); }

    AgeText mAge;
    std::string mLink;
    std::array<Callback<>, 3> mActions;
    std::array<Ref<Button>, 3> mButton;
    Ref<Label> mTime, mBody;
    Ref<ScrollView> mScroll;
};
