#pragma once

#include "bases/Popup.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"

/// The base of popups that tell a result: a sparkling overlay, a button over the whole window, and the way on: the
/// caller's callback first, then whatever else the last reply brought.
class ResultPopup : public Popup
{
public:
    template <class T, class C> void setButton0KCallback(T* target, void (C::*method)())
    {
        setButton0KCallback({target, method});
    }
    void setButton0KCallback(const Callback<>& callback) { mCallback = keepingClosedPopup(callback); }

    void bind(Binder& layout) override;
    void onConfirmButtonClicked() { close(); }
    bool holdsNotices() const override { return true; }

protected:
    using Popup::Popup;
    void fill() override;
    void appeared() override;
    void closed() override;
    /// The next of the notices; some results have a step of their own before.
    virtual void goOn();
    /// Each sprite of the overlay flashes once.
    void sparkle();
    /// For those that have a name, a description and a picture.
    void bindDetails(Binder& layout);
    /// An empty path leaves the picture as laid out.
    void showPicture(const std::string& image);

    Ref<Button> mConfirmButton;
    Ref<Node> mPopup, mOverlayContainer;
    Ref<Label> mTitle, mName, mDesc;
    Ref<Sprite> mImage;

private:
    Callback<> mCallback;
};
