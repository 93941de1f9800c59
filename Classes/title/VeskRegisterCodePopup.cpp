#include "title/VeskRegisterCodePopup.h"

#include "bases/InputField.h"
#include "core/SharedPopups.h"
#include "core/WhenAnswered.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "hub/VeskGameMain.h"
#include "popups/VeskActionPopup.h"

namespace
{
constexpr int kCodeLength = 20, kCouponAction = 100;
}

void VeskRegisterCodePopup::bind(Binder& layout)
{
    BIND(layout, mEditBoxImg, mButtonEnter);
    BIND_OPTIONAL(layout, mHiddenID);
    layout.button("onButtonEnterClicked", this, &VeskRegisterCodePopup::onButtonEnterClicked);
    layout.button("onButtonCloseClicked", this, &VeskRegisterCodePopup::onButtonCloseClicked);
}

void VeskRegisterCodePopup::appeared()
{
    if (mEditBox)
        return;
    mEditBox = replaceWithField(mEditBoxImg, kCodeLength);
    mEditBox->setName("mEditBox");
    mEditBox->setDelegate(this);
}

void VeskRegisterCodePopup::returned(TextField* field)
{
    mCouponCode = field->text();
    mButtonEnter->setEnabled(!mCouponCode.empty());
}

void VeskRegisterCodePopup::send_A02303()
{
    const int campaign = mHiddenID ? std::atoi(mHiddenID->text().c_str()) : 0;
    const auto redeemed = [] {
        if (VeskActionPopup* result = sharedPopups().showActionPopup(kCouponAction))
            result->setActionData("", "", term("result_coupon_msg"));
        if (VeskGameMain* hub = VeskGameMain::current())
            hub->updateNotify();
    };
    HttpGet::getInstance()->send("A02303",
                                 gameAddress("/_content/use_coupon.php", {{"id", campaign}, {"code", mCouponCode}}),
                                 whenAnswered(this, redeemed));
}
