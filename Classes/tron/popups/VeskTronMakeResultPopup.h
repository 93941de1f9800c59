#pragma once

#include "bases/ResultPopup.h"
#include "tron/cards/VeskTronOne.h"

/// The tron that has just been assembled: the player goes on assembling, goes to the trons, or sells it at once.
class VeskTronMakeResultPopup : public TapPopup
{
public:
    static constexpr int kTag = 51;
    VeskTronMakeResultPopup() : TapPopup(kTag, 0) {}

    void setGoTronCallback(const Callback<>& callback) { mGoTron = callback; }
    void bind(Binder& layout) override;

protected:
    void fill() override;
    void appeared() override {} // its buttons stay as they are

private:
    void onGoTronButtonClicked(Object*, ControlEvent);
    void onDisassembleTronButtonClicked(Object*, ControlEvent);
    void send_A16101();

    Callback<> mGoTron;
    Ref<VeskTronOne> mTron;
};
