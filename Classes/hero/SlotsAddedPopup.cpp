#include "hero/SlotsAddedPopup.h"

#include "bases/Fill.h"
#include "core/Store.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

void SlotsAddedPopup::bind(Binder& layout)
{
    BIND(layout, mTitleText, mNum, mConfirmButton);
    layout.button("onConfirmButtonClicked", this, &SlotsAddedPopup::close);
}

void SlotsAddedPopup::showResult(const char* title, const char* reply)
{
    setText(mTitleText, term(title));
    setText(mNum, format("%+d", store(reply).at("step3").integer()));
    setButtonBlank(mConfirmButton);
}

void SlotsAddedPopup::appeared()
{
    setButtonFullScreen(mConfirmButton);
}
