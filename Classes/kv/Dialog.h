#pragma once

#include "core/Popup.h"
#include "engine/Button.h"
#include "engine/ColorLayer.h"
#include "engine/Label.h"
#include "engine/Menu.h"
#include "engine/Sprite.h"

#include <array>
#include <string>

/// What the three generic dialogs share: texts, cost lines, and one callback for each button. The first press decides;
/// its callback runs after the dialog has closed and left the scene.
class Dialog : public Popup
{
public:
    struct Cost {
        std::string icon;
        std::string name;
        int64_t price = 0;
        int64_t owned = 0;
    };
    /// Handed to the callbacks that take one.
    int callbackValue = 0;

    void setBodyText(const std::string& text);
    void setBodyTitle(const std::string& text);
    void setMessageLabel(const std::string& text);
    /// In red.
    void setAlarmText(const std::string& text);
    void setCostText(const std::string& text);
    void setButton0Text(const std::string& text);
    void setButton1Text(const std::string& text);

    template <class T, class C> void setButton0KCallback(T* target, void (C::*method)())
    {
        answer(kOk).set(Callback<>(target, method));
    }
    template <class T, class C> void setButton0KCallback(T* target, void (C::*method)(Node*, int))
    {
        answer(kOk).set(Callback<Node*, int>(target, method));
    }
    template <class T, class C> void setButton1Callback(T* target, void (C::*method)())
    {
        answer(kSecond).set(Callback<>(target, method));
    }
    template <class T, class C> void setButton1Callback(T* target, void (C::*method)(Node*, int))
    {
        answer(kSecond).set(Callback<Node*, int>(target, method));
    }
    /// The answers keep their targets alive until one is given: for popups that open a dialog and go.
    void holdTargets();

    /// A cost line: slot 0, 1 or 2. The price turns red when the player owns less.
    void setCost(int slot, const Cost& cost);
    void setCost6(int64_t gold, int64_t mineral, int64_t crystal, int64_t element1, int64_t element2, int64_t element3);

    void bind(Binder& layout) override;

    void onCloseClicked(Object* sender);
    void onButton0Clicked(Object* sender, ControlEvent event);
    void onButton1Clicked(Object* sender, ControlEvent event);

protected:
    enum Pressed { kClose = 0, kOk = 1, kSecond = 2, kThird = 3 };
    struct Answer {
        Callback<> plain;
        Callback<Node*, int> withValue;
        void set(const Callback<>& callback) { plain = callback; }
        void set(const Callback<Node*, int>& callback) { withValue = callback; }
    };

    Dialog(int tag, int view) : Popup(tag, view) {}
    Answer& answer(int pressed) { return mAnswers[pressed]; }
    /// Records the first press and closes.
    void decide(int pressed, Button* button);
    void fill() override;
    void appeared() override;
    void closed() override;
    virtual void closedWithoutAnswer() {}
    void showCostSlot(int slot, bool shown);

    static constexpr int kCostSlots = 6;
    Ref<ColorLayer> mBackColor;
    Ref<MenuItem> mClose;
    Ref<Label> mBodyText, mAlarmText, mBodyTitle, mMessageLabel, mMsgEtc;
    Ref<Button> mButton0, mButton1;
    Ref<Node> mCostContainer;
    Ref<Label> mCost;
    std::array<Ref<Sprite>, kCostSlots> mCostIcon;
    std::array<Ref<Label>, kCostSlots> mCostNum, mCostLabel;

private:
    void enableOkAgain(float dt);
    std::array<Answer, 4> mAnswers;
    int mPressed = kClose;
};

/// Every state of a button shows the same text; nothing happens without a button.
void setTitle(Button* button, const std::string& text);
void setText(Label* label, const std::string& text);
