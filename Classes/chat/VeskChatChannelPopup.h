/*
 * Declares the channel picker, which remembers where the player is and what was clicked until it
 * has closed.
 */
#pragma once

#include "bases/Popup.h"
#include "chat/ChatRules.h"
#include "engine/controls/Button.h"

#include <array>

class VeskChatPopup;

/// The channels of the player's race, to move the chat window to another.
class VeskChatChannelPopup : public Popup
{
public:
    VeskChatChannelPopup() : Popup(tags::VeskChatChannelPopup, 2800) {}
    void bind(Binder& layout) override;
    void setOwner(VeskChatPopup* owner, int currentChannel);

protected:
    void fill() override;
    void closed() override;

private:
    void onChannelClicked(Object* sender);
    void onCloseClicked() { close(); }

    // Counted from 0; a current channel of -1 matches no button, so all of them can be clicked.
    int mCurrentChannel = -1, mChosenChannel = -1;
    std::array<Ref<Button>, kChatChannels> mChannel;
    Weak<VeskChatPopup> mOwner;
};
