#pragma once

#include "bases/ResultPopup.h"
#include "tron/cards/VeskTronOne.h"

/// The tron that has just been assembled: the player goes on assembling, goes to the trons, or sells it at once.
class VeskTronMakeResultPopup : public ResultPopup
{
public:
    VeskTronMakeResultPopup() : ResultPopup(tags::VeskTronMakeResultPopup) {}

    void setGoTronCallback(const Callback<>& callback) { mGoTron = callback; }
    void bind(Binder& layout) override;

protected:
    void fill() override;
    void appeared() override {} // its buttons stay as they are

private:
    void onGoTronButtonClicked();
    void onDisassembleTronButtonClicked();
    void send_A16101();

    Callback<> mGoTron;
    Ref<VeskTronOne> mTron;
};
