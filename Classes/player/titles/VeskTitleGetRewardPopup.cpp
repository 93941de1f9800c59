/*
 * Adds the crystal amount to the common title notice; `subject` must be set before `fill` runs,
 * which reads it.
 */
#include "player/titles/VeskTitleGetRewardPopup.h"

#include "data/Terms.h"
#include "engine/layouts/Layout.h"

void VeskTitleGetRewardPopup::bind(Binder& layout)
{
    TitleGetPopup::bind(layout);
    BIND(layout, mRewardNum);
}

void VeskTitleGetRewardPopup::fill()
{
    TitleGetPopup::fill();
    setText(mRewardNum, Terms::getTitleByKey(subject, "crystal"));
}
