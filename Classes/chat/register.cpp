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

static void tellChat(void (VeskChatPopup::*news)())
{
    if (VeskChatPopup* chat = VeskChatPopup::current())
        (chat->*news)();
}

void features::refreshChatServerTime()
{
    tellChat(&VeskChatPopup::refreshChattingServerTime);
}

void features::disconnectChat()
{
    tellChat(&VeskChatPopup::chat_disconnect);
    stage().chatPopup = nullptr; // with the last player's block list and unsent line
}
