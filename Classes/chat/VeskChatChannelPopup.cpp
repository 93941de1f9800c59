/*
 * Offers a button for each channel and reports the chosen one only after closing. The opener calls
 * setOwner before showing the popup, because fill disables the current channel's button; a click
 * then stores its choice and closes, and closed() passes it on.
 */
#include "chat/VeskChatChannelPopup.h"

#include "chat/VeskChatPopup.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Log.h"

void VeskChatChannelPopup::bind(Binder& layout)
{
    layout.members("mChannel%d", mChannel);
    for (int channel = 0; channel < kChatChannels; ++channel)
        layout.button(format("onChannel%dClicked", channel), this, &VeskChatChannelPopup::onChannelClicked);
    layout.button("onCloseClicked", this, &VeskChatChannelPopup::onCloseClicked);
}

void VeskChatChannelPopup::setOwner(VeskChatPopup* owner, int currentChannel)
{
    mOwner = owner;
    mCurrentChannel = mChosenChannel = currentChannel;
}

void VeskChatChannelPopup::fill()
{
    for (int channel = 0; channel < kChatChannels; ++channel) {
        setTitle(mChannel[channel], channelName(channel));
        setEnabled(mChannel[channel], channel != mCurrentChannel);
    }
}

void VeskChatChannelPopup::onChannelClicked(Object* sender)
{
    if (isClosing())
        return;
    mChosenChannel = static_cast<int>(std::ranges::find(mChannel, sender, &Ref<Button>::get) - mChannel.begin());
    close();
}

void VeskChatChannelPopup::closed()
{
    // Closing without a choice leaves both equal, so the chat stays where it is.
    if (mOwner && mChosenChannel != mCurrentChannel)
        mOwner->chat_change_room(mChosenChannel);
}
