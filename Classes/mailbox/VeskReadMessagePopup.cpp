/*
 * Fills the popup with one message from the stored list and gives each of the three buttons its
 * own action. The link button stays only if the message has a caption for it.
 */
#include "mailbox/VeskReadMessagePopup.h"

#include "bases/Lists.h"
#include "core/Format.h"
#include "engine/layouts/Layout.h"
#include "mailbox/Gifts.h"

#include <cmath>

void VeskReadMessagePopup::bind(Binder& layout)
{
    BIND(layout, mTime, mBody);
    BIND_OPTIONAL(layout, mScroll); // without it the message stands where it is
    layout.members("mButton%d", mButton);
    layout.button("onButton0Clicked", this, &VeskReadMessagePopup::onButtonClicked<kClose>);
    layout.button("onButton1Clicked", this, &VeskReadMessagePopup::onButtonClicked<kLink>);
    layout.button("onButton2Clicked", this, &VeskReadMessagePopup::onButtonClicked<kDelete>);
}

void VeskReadMessagePopup::setMessage(int64_t id)
{
    const JsonView found = entryWithId(store(kMessageList), id),
                   message = found.exists() ? found : store(kMessageList).at(0);
    mAge.show(mTime, message("date"));
    setText(mBody, urlDecode(message("msg").text()));
    // The body is the list's only row, placed after its text is set.
    placeRows(mScroll, {mBody});

    const std::string caption = urlDecode(message("l_name").text());
    // Without a caption `mLink` stays empty too, even if the message has an address.
    if (caption.empty())
        return hideLinkButton();
    setTitle(mButton[kLink], caption);
    mLink = urlDecode(message("l_url").text());
}

/// Its neighbours close the gap.
void VeskReadMessagePopup::hideLinkButton()
{
    mButton[kLink]->setEnabled(false);
    mButton[kLink]->setVisible(false);
    // A link button 101 wide moves each neighbour by 50, as floor() keeps whole units. The shift
    // adds to the present position, so a second call would move them again.
    const Point half{std::floor(mButton[kLink]->contentSize().width / 2), 0};
    mButton[kClose]->setPosition(mButton[kClose]->position() - half);
    mButton[kDelete]->setPosition(mButton[kDelete]->position() + half);
}
