/*
 * Lets the player type a coupon code and redeems it after the popup has closed. The field reports
 * each finished edit to returned, which keeps the code and enables the enter button only when
 * there is one.
 */
#include "title/VeskRegisterCodePopup.h"

#include "bases/InputField.h"
#include "core/Features.h"
#include "core/LostAnswer.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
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
    // The field replaces its placeholder image only once, even if the popup appears again.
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
    // Without the optional hidden label the campaign is 0.
    const int campaign = mHiddenID ? std::atoi(mHiddenID->text().c_str()) : 0;
    const auto redeemed = [] {
        announce({.kind = kCouponAction, .effect = term("result_coupon_msg")});
        features::refreshHubNotices();
    };
    // Takes both counts before the order is sent. If the answer is lost, a higher count shows
    // success: 50 crystals before and 60 after count as redeemed, 50 and 50 with no new gift do
    // not.
    const auto isRedeemed = [crystals = store("info.user.credit").number(), gifts = store("ntf.gift").number()] {
        return store("info.user.credit").number() > crystals || store("ntf.gift").number() > gifts; // or by mail
    };
    order("A02303", "/_content/use_coupon.php", {{"id", campaign}, {"code", mCouponCode}},
          {.ifLost = tellIfDone(this, requestStatus, isRedeemed, redeemed), .done = {this, redeemed}});
}
