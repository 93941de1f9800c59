#pragma once

#include "bases/Popup.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"

/// A storm seizes the probe: tells how far it is thrown, and hands that move on when it has closed.
class VeskExploreEventTrapPopup : public Popup
{
public:
    VeskExploreEventTrapPopup() : Popup(tags::VeskExploreEventTrapPopup) {}
    void setTrap(int move, const Callback<int>& send);

    void bind(Binder& layout) override;
    bool holdsNotices() const override { return true; }
    void timelineEnded(const std::string& name) override;

protected:
    void fill() override;
    void appeared() override { runTimeline("trap"); }
    void closed() override { mSend(trapMove); }

private:
    int trapMove = 0;
    Callback<int> mSend;
    Ref<Sprite> mDiceImg;
    Ref<Button> mCloseButton;
};
