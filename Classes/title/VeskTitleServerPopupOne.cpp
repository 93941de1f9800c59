/*
 * Draws one server from the settings found under its id, and hands a tap on it to the owning
 * popup, which moves the strip and decides the selection.
 */
#include "title/VeskTitleServerPopupOne.h"

#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "title/VeskTitleServerPopup.h"

namespace
{
/// Begins at level 1; higher levels keep the layout's colour.
constexpr Color kBusyColors[] = {{146, 233, 28}, {241, 107, 83}, {236, 25, 42}, {236, 25, 42}};
} // namespace

void VeskTitleServerPopupOne::bind(Binder& layout)
{
    BIND(layout, mBackBtn, mNameLbl, mServerStatusLbl, mNewImg, mBusyImg, mBusy, mServerImg);
    layout.button("onBackBtnClicked", this, &VeskTitleServerPopupOne::onBackBtnClicked);
}

void VeskTitleServerPopupOne::showServer(int id)
{
    setServerImg(Terms::getServerImagePath(id));
    mNameLbl->setText(Terms::getSettingServerInfo("name", id));
    showNew(Terms::getSettingServerInfo("new", id).number() == 1);
    showBusy(Terms::getSettingServerInfo("pop", id).number());
    setSeverStatus(false);
}

void VeskTitleServerPopupOne::showBusy(int level)
{
    // Level 0 or less counts as 1 and takes `pop_1` with the first colour; level 5 shows `pop_5`
    // but has no entry in the table.
    level = std::max(level, 1);
    mBusy->setText(term(format("pop_%d", level)));
    if (level <= std::ssize(kBusyColors))
        mBusy->setColor(kBusyColors[level - 1]);
    mBusyImg->setImage(Terms::getServerPopulationImagePath(level));
}

void VeskTitleServerPopupOne::onBackBtnClicked()
{
    // The reference is weak, so it can be empty once the popup has gone.
    if (!mOwner)
        return;
    mOwner->setCenterPos(mListIndex);
    mOwner->selectServer(mListIndex);
}
