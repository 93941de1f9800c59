#pragma once

#include "bases/Popup.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"

/// A storm seizes the probe: tells how far it is thrown, and hands that move on when it has closed.
class VeskExploreEventTrapPopup : public Popup
{
public:
    static constexpr int kTag = 132;
    VeskExploreEventTrapPopup() : Popup(kTag, 0) {}
    void setTrap(int move, const Callback<int>& send);

    void bind(Binder& layout) override;
    bool holdsNotices() const override { return true; }
    void timelineEnded(const std::string& name) override;

protected:
    void appeared() override { runTimeline("trap"); }
    void closed() override { mSend(trapMove); }

private:
    void onCloseButtonClicked(Object*, ControlEvent) { close(); }

    int trapMove = 0;
    Callback<int> mSend;
    Ref<Sprite> mDiceImg;
    Ref<Button> mCloseButton;
};
