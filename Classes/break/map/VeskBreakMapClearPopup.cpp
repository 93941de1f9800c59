/*
 * Chooses the title and the description by one flag, allCleared, which has to be set before fill()
 * runs.
 */
#include "break/map/VeskBreakMapClearPopup.h"

#include "data/Terms.h"
#include "engine/layouts/Layout.h"

void VeskBreakMapClearPopup::bind(Binder& layout)
{
    ResultPopup::bind(layout);
    BIND(layout, mDesc);
}

void VeskBreakMapClearPopup::fill()
{
    ResultPopup::fill();
    setText(mTitle, term(allCleared ? "popup_break_clear" : "popup_new_level"));
    setText(mDesc, term(allCleared ? "desc_break_clear" : "desc_new_level"));
}
