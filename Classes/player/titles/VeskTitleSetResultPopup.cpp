/*
 * Shows the picture and name of the title in `subject`, which the opener has to set before it adds
 * the popup, because `fill` reads it.
 */
#include "player/titles/VeskTitleSetResultPopup.h"

#include "core/VeskSound.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

void VeskTitleSetResultPopup::bind(Binder& layout)
{
    ResultPopup::bind(layout);
    BIND(layout, mIcon, mTitleText);
}

void VeskTitleSetResultPopup::fill()
{
    ResultPopup::fill();
    playSound("sound_sichal");
    setImage(mIcon, Terms::getTitleLargeImagePath(subject));
    setText(mTitleText, Terms::getTitleName(subject));
}
