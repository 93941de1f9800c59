/*
 * Fills one day's cell from its node in the data file and shows the one mark that fits its status.
 * The status has to be set before the animation is asked for, since that looks at the receive
 * button.
 */
#include "mission/bonus/VeskDailyTabOne.h"

#include "bases/Fill.h"
#include "core/Format.h"
#include "data/DataItem.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

namespace
{
// The first kind present wins: a day with both crystal and gold shows the crystal number alone.
// With none of them it is 0.
int amountOf(const pugi::xml_node& day)
{
    for (const char* kind : {"crystal", "gold", "mineral", "num"})
        if (day.child(kind))
            return numberOf(day, kind);
    return 0;
}
} // namespace

void VeskDailyTabOne::bind(Binder& layout)
{
    BIND(layout, mReceiveButton, mDay, mItemName, mItemNum, mNowImg, mNextImg, mCompleteImg, mItemImg);
}

void VeskDailyTabOne::setXmlNodeAndUpdateData(const pugi::xml_node& day)
{
    mDay->setText(term("day" + textOf(day, "day")));
    mItemImg->setImage(DataItem::getItemPath(numberOf(day, "image")));
    mItemName->setText(textOf(day, "desc"));
    mItemNum->setText(number_format(amountOf(day)));
}

void VeskDailyTabOne::setStatus(BonusType::DayStatus status)
{
    mNowImg->setVisible(status == BonusType::kReceivable);
    setOffered(mReceiveButton, status == BonusType::kReceivable);
    mNextImg->setVisible(status == BonusType::kLater);
    mCompleteImg->setVisible(status == BonusType::kReceived);
}

void VeskDailyTabOne::playPossibleAnimation()
{
    if (isVisible() && mReceiveButton->isEnabled())
        runTimeline("possible");
}
