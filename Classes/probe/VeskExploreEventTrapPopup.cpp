/*
 * Holds the close button back until the "trap" timeline has ended, then shows the picture for the
 * throw; the move kept by setTrap goes to its callback once the popup has closed.
 */
#include "probe/VeskExploreEventTrapPopup.h"

#include "engine/layouts/Layout.h"
#include "engine/services/Log.h"

void VeskExploreEventTrapPopup::bind(Binder& layout)
{
    BIND(layout, mDiceImg, mCloseButton);
    layout.button("onCloseButtonClicked", this, &VeskExploreEventTrapPopup::close);
}

void VeskExploreEventTrapPopup::setTrap(int move, const Callback<int>& send)
{
    trapMove = move;
    mSend = send;
}

void VeskExploreEventTrapPopup::fill()
{
    setOffered(mCloseButton, false);
}

void VeskExploreEventTrapPopup::timelineEnded(const std::string& name)
{
    if (name != "trap")
        return Popup::timelineEnded(name);
    constexpr int kFarthest = 3;
    // A move of 0 or of more than three squares leaves the image untouched. A move of -2 loads
    // "i-trap-back-2.png".
    if (trapMove != 0 && trapMove >= -kFarthest && trapMove <= kFarthest) {
        setImage(mDiceImg, format("img/icon/i-trap-%s-%d.png", trapMove > 0 ? "forward" : "back", std::abs(trapMove)));
        setShown(mDiceImg, true);
    }
    setOffered(mCloseButton, true);
}
