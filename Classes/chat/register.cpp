/*
 * Makes the chat's classes known to the layout reader and lets other code refresh or end the chat
 * without knowing whether a window exists.
 */
#include "chat/VeskChatChannelPopup.h"
#include "chat/VeskChatOne.h"
#include "chat/VeskChatPopup.h"
#include "chat/VeskChatUserInfoPopup.h"
#include "core/AtStart.h"
#include "core/Features.h"
#include "core/Stage.h"
#include "engine/layouts/Layout.h"

static const AtStart kChat([] {
    registerLayoutClass<VeskChatPopup>("VeskChatPopup");
    registerLayoutClass<VeskChatOne>("VeskChatOne");
    registerLayoutClass<VeskChatChannelPopup>("VeskChatChannelPopup");
    registerLayoutClass<VeskChatUserInfoPopup>("VeskChatUserInfoPopup");
});

void features::refreshChatServerTime()
{
    if (VeskChatPopup* chat = VeskChatPopup::current())
        chat->refreshChattingServerTime();
}

void features::disconnectChat()
{
    if (VeskChatPopup* chat = VeskChatPopup::current())
        chat->chat_disconnect();
    // From here current() gives null, and setTickerBoard would make a fresh window.
    stage().chatPopup = nullptr; // with the last player's block list and unsent line
}
