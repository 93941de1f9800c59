/*
 * Fills a purchase's result popup with a title and the signed slot count from a stored reply, and
 * stretches its blank confirm button over the screen once it has appeared.
 */
#include "hero/SlotsAddedPopup.h"

#include "bases/Fill.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "hero/HeroRecord.h"

void SlotsAddedPopup::bind(Binder& layout)
{
    BIND(layout, mTitleText, mNum, mConfirmButton);
    layout.button("onConfirmButtonClicked", this, &SlotsAddedPopup::close);
}

void SlotsAddedPopup::showResult(const char* title, const char* reply)
{
    setText(mTitleText, term(title));
    setText(mNum, format("%+d", slotsAdded(store(reply))));
    setButtonBlank(mConfirmButton);
}

void SlotsAddedPopup::appeared()
{
    setButtonFullScreen(mConfirmButton);
}
