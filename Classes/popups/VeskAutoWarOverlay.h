#pragma once

#include "bases/Popup.h"
#include "core/Tags.h"
#include "engine/controls/Button.h"

/// Lies over everything while battles repeat by themselves: says so, and has the one button that stops them.
class VeskAutoWarOverlay : public Popup
{
public:
    VeskAutoWarOverlay() : Popup(tags::kRepeatBattle, 0) {}
    void bind(Binder& layout) override;
    void onExit() override;

protected:
    void fill() override;
    void closed() override;

private:
    void onStopButtonClicked() { close(); }

    Ref<Label> mMsg;
    Ref<Button> mStopButton;
    Ref<Node> mAutoplayPContainer;
};
