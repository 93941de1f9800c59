#pragma once

#include "bases/CostRows.h"
#include "bases/Popup.h"
#include "engine/controls/Button.h"
#include "engine/controls/Menu.h"
#include "engine/drawing/ColorLayer.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"

#include <array>
#include <string>

/// The base of the three generic dialogs: a text and one callback for each button. The first press decides; its
/// callback runs after the dialog has closed and left the scene.
class Dialog : public Popup
{
public:
    /// For the tutorial, which points at it.
    Button* button0() const { return mButton0; }

    void setBodyText(const std::string& text) { setText(mBodyText, text); }
    void setButton0Text(const std::string& text) { setTitle(mButton0, text); }
    void setButton0KCallback(const Callback<>& callback) { setAnswer(kOk, callback); }
    /// Its first button does more than close it.
    bool leadsOn() const { return bool(mAnswers[kOk]); }
    /// In place of what the back key else presses.
    void setBackKeyOnlyCloses() { mBackKeyOnlyCloses = true; }

    void bind(Binder& layout) override;
    void onCloseClicked();
    virtual void onButton0Clicked();
    bool holdsNotices() const override { return true; }

protected:
    enum Pressed { kClose, kOk, kSecond, kThird };

    Dialog(int tag, int view) : Popup(tag, view) {}
    void setAnswer(Pressed button, const Callback<>& callback) { mAnswers[button] = keepingClosedPopup(callback); }
    /// Records the first press and closes.
    void decide(Pressed pressed, Button* button);
    /// The back key in place of a button: it sounds and blocks touches like a tap.
    void pressByKey(Pressed pressed);
    void closed() override;
    void bindClose(Binder& layout);

    Ref<Button> mButton0;
    bool mBackKeyOnlyCloses = false;

private:
    Ref<ColorLayer> mBackColor;
    Ref<MenuItem> mClose;
    Ref<Label> mBodyText;
    std::array<Callback<>, 4> mAnswers;
    Pressed mPressed = kClose;
};
