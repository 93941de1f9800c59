/*
 * Lets the player choose from open cards: shuffles returns false, so the choice starts after the
 * first "cardShow", and the reply only marks the card and finishes the game.
 */
#include "probe/cards/VeskRewardType3Popup.h"

#include "core/Popups.h"
#include "core/SharedPopups.h"
#include "core/VeskSound.h"
#include "engine/layouts/Layout.h"

VeskRewardType3Popup* SharedPopups::showRewardType3Popup(int, const pugi::xml_node& reward)
{
    auto* popup = readLayout<VeskRewardType3Popup>("ccb/VeskRewardType3Popup");
    if (popup)
        popup->setEntry(reward);
    popups().addModalPopup(popup);
    return popup;
}

void VeskRewardType3Popup::pick(int card)
{
    // Sends the reward's "rid" rather than the card's place.
    sendPick(card, "A02309", "/_content/probe_event_move4.php", {"rid", candidate(card).rid});
}

void VeskRewardType3Popup::picked(int card)
{
    playSound("sound_card_result");
    mCards[card].highlight();
    mCards.glow(card);
    finish();
}
