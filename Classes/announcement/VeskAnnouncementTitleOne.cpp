/*
 * Shows one title of the list and marks the chosen one by its colour and a disabled button, so it
 * can't be chosen again.
 */
#include "announcement/VeskAnnouncementTitleOne.h"

#include "engine/layouts/Layout.h"

void VeskAnnouncementTitleOne::bind(Binder& layout)
{
    BIND(layout, mTitleLabel, mTitleButton);
    layout.button("onTitleButtonClicked", this, &VeskAnnouncementTitleOne::onTitleButtonClicked);
}

void VeskAnnouncementTitleOne::setChosen(bool chosen)
{
    mTitleButton->setEnabled(!chosen);
    mTitleLabel->setColor(chosen ? Color{30, 92, 151} : Color{});
}
