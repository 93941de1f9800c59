/*
 * Plays the game of hidden rewards: a tap sends the card's index, and the stored reply decides
 * which candidate shows under it, whatever was dealt there before.
 */
#include "probe/cards/VeskRewardType2Popup.h"

#include "core/Popups.h"
#include "core/SharedPopups.h"
#include "core/VeskSound.h"
#include "engine/layouts/Layout.h"
#include "probe/ProbeRecord.h"

VeskRewardType2Popup* SharedPopups::showRewardType2Popup(int, const pugi::xml_node& reward)
{
    auto* popup = readLayout<VeskRewardType2Popup>("ccb/VeskRewardType2Popup");
    if (popup)
        popup->setEntry(reward);
    popups().addModalPopup(popup);
    return popup;
}

/// A reward of an unknown kind takes no card.
void VeskRewardType2Popup::deal()
{
    // With an unknown reward in second place, the third reward lands on card 1, so a card's index
    // here need not be its candidate's.
    for (int i = 0, card = 0; i < count(); ++i)
        if (const Reward& reward = candidate(i).reward)
            mCards[card++].show(reward);
}

void VeskRewardType2Popup::pick(int card)
{
    sendPick(card, "A02308", "/_content/probe_event_move3.php", {"sel", card});
}

void VeskRewardType2Popup::picked(int card)
{
    playSound("sound_card_result");
    if (const Candidate* won = candidateWith(hiddenReward()))
        mCards[card].show(won->reward);
    mCards[card].turn(true);
    mCards.glow(card);
    finish();
}
