#include "player/titles/VeskTitleSetResultPopup.h"

#include "core/VeskSound.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

void VeskTitleSetResultPopup::bind(Binder& layout)
{
    TapPopup::bind(layout);
    BIND(layout, mIcon, mTitleText);
}

void VeskTitleSetResultPopup::fill()
{
    TapPopup::fill();
    playSound("sound_sichal");
    setImage(mIcon, Terms::getTitleLargeImagePath(subject));
    setText(mTitleText, Terms::getTitleName(subject));
}
