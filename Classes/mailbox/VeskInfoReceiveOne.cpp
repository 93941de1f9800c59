/*
 * Fills one row from either a gift or a message and hands a press on to the inbox. Both setters
 * keep the entry's id, and which of them ran decides the method of the inbox that gets it.
 */
#include "mailbox/VeskInfoReceiveOne.h"

#include "core/Format.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

void VeskInfoReceiveOne::bind(Binder& layout)
{
    BIND(layout, mTypeIcon, mMsg, mDesc, mLabel, mIcon, mNum, mButtonReceive);
    setEnabled(mButtonReceive, true);
    layout.button("onButtonReceiveClicked", this, &VeskInfoReceiveOne::onButtonReceiveClicked);
}

void VeskInfoReceiveOne::setData(const JsonView& gift)
{
    const int kind = gift("type").integer();
    const GiftLook look = lookOfGift(gift);
    mId = gift("id").id();
    setFittedText(mMsg, look.text);
    setShown(mLabel, kind == kGiftActionPoints); // they come without a sentence
    mAge.show(mDesc, gift("time"));
    setText(mNum, look.count);
    // These two lead to another place instead of handing something over, so the button's caption
    // says so and no icon is shown.
    if (kind == kGiftRaidHelp || kind == kGiftReferral) {
        setShown(mIcon, false);
        setTitle(mButtonReceive, term(kind == kGiftRaidHelp ? "button_raid_help" : "button_inbox_refer"));
    } else {
        setImage(mIcon, look.icon);
    }
}

void VeskInfoReceiveOne::setDataMessage(const JsonView& message)
{
    constexpr int kPreview = 30;
    // Decoded before it is measured: an escape such as %20 would count as three characters, and
    // the cut could split it.
    const std::string body = urlDecode(message("msg").text());
    mId = message("id").id();
    mIsMessage = true;
    setImage(mTypeIcon, "img/icon/i-message.png");
    // A body of 30 characters is shown whole; one of 31 is cut and gets the two dots.
    setFittedText(mMsg, utf8_len(body) <= kPreview ? body : utf8_trim(body, kPreview) + "..");
    mAge.show(mDesc, message("date"));
    setShown(mIcon, false);
    setShown(mNum, false);
    setTitle(mButtonReceive, term("button_inbox_read"));
}

void VeskInfoReceiveOne::onButtonReceiveClicked()
{
    if (!mOwner)
        return;
    if (mIsMessage)
        mOwner->onReadMessageClicked(mId);
    else
        mOwner->onButtonReceiveClicked(mId);
}
