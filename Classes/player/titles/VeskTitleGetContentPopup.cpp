/*
 * Fills the popup from the term data of the title in `subject` and reports that title to the
 * platform once the popup has appeared.
 */
#include "player/titles/VeskTitleGetContentPopup.h"

#include "core/VeskPlatformModule.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

void VeskTitleGetContentPopup::bind(Binder& layout)
{
    TitleGetPopup::bind(layout);
    BIND(layout, mIcon, mTitleText, mDescText);
}

void VeskTitleGetContentPopup::fill()
{
    TitleGetPopup::fill();
    setImage(mIcon, Terms::getTitleLargeImagePath(subject));
    setText(mTitleText, Terms::getTitleName(subject));
    setText(mDescText, Terms::getTitleByKey(subject, "msg_result"));
}

void VeskTitleGetContentPopup::appeared()
{
    // Reported before the base hands the confirm button to the repeat battle.
    platformModule().acquireAchievement(subject);
    TitleGetPopup::appeared();
}
