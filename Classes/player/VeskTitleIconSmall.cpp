/*
 * Shows a title's badge and opens its description on a tap. Race and ownership are merely kept
 * until the tap, so setOwn and setTitleID may come in either order. Id 0 means no title: it shows
 * the empty badge and disables the button.
 */
#include "player/VeskTitleIconSmall.h"

#include "core/Popups.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "player/VeskTitleInfoPopup.h"

void VeskTitleIconSmall::bind(Binder& layout)
{
    BIND(layout, mIcon, mButton);
    layout.button("onButtonClicked", this, &VeskTitleIconSmall::onButtonClicked);
}

void VeskTitleIconSmall::setTitleID(int id, int race)
{
    mTitleId = id;
    mRace = race;
    mIcon->setImage(id != 0 ? Terms::getTitleLargeImagePath(id) : "img/icon/i-badge-no.png");
    mButton->setEnabled(id != 0);
}

void VeskTitleIconSmall::onButtonClicked()
{
    auto* popup = mTitleId > 0 ? readLayout<VeskTitleInfoPopup>("ccb/VeskTitleInfoPopup", this) : nullptr;
    if (!popup)
        return;
    popup->setTitleID(mTitleId, mRace, mOwn);
    popups().addModalPopup(popup);
}
