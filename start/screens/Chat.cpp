/*
 * Registers the ways into the chat; those that tap inside it first wait for the popup, then for
 * its ticker board to be called.
 */
#include "chat/VeskChatPopup.h"
#include "engine/layouts/Layout.h"
#include "start/screens/WaysIn.h"

/// Opens the chat and goes on once its channel is joined and a player could tap.
static void inChannel(const std::function<void(VeskChatPopup&)>& step)
{
    pressInTurn({"onChatClicked"});
    whenShown("VeskChatPopup", [step] {
        const auto once = [step] {
            VeskChatPopup::clearTickerBoard();
            whenShown("VeskChatPopup", [step] { step(*VeskChatPopup::current()); });
        };
        // once() clears the board before it goes on, so the step is meant for the first call and
        // not for later tickers.
        VeskChatPopup::setTickerBoard({VeskChatPopup::current(), once});
    });
}

static const AtStart kChatWays([] {
    registerWayIn("VeskChatPopup", [] { pressInTurn({"onChatClicked"}); });
    registerWayIn("VeskChatChannelPopup",
                  [] { inChannel([](VeskChatPopup& chat) { press(&chat, "mChannelButton"); }); });
    registerWayIn("VeskChatUserInfoPopup",
                  [] { inChannel([](VeskChatPopup& chat) { press(chat.getLastChat(0), "mNameButton"); }); });
});
