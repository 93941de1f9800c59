/*
 * Fills a popup with a title's picture, name and meaning, and plays a sound as it does so.
 */
#include "player/VeskTitleInfoPopup.h"

#include "core/VeskSound.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

void VeskTitleInfoPopup::bind(Binder& layout)
{
    BIND(layout, mIcon, mName, mDesc);
    layout.button("onCloseClicked", this, &VeskTitleInfoPopup::onCloseClicked);
}

void VeskTitleInfoPopup::setTitleID(int id, int race, bool own)
{
    // Only the text "1" marks a title as hidden. Its name and picture still show; just the meaning
    // gives way to a stock text.
    const bool secret = !own && Terms::getTitleByKey(id, "hidden") == "1";
    mName->setText(Terms::getTitleName(id, race));
    mDesc->setText(secret ? term("msg_hidden_nick") : std::string(Terms::getTitleByKey(id, "msg_result")));
    mIcon->setImage(Terms::getTitleLargeImagePath(id));
}

void VeskTitleInfoPopup::fill()
{
    playSound("sound_sichal");
}
