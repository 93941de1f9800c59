#include "title/VeskRegisterCodePopup.h"

#include "bases/InputField.h"
#include "bases/Reward.h"
#include "core/LostAnswer.h"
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
    // The answer doesn't name the reward: mostly crystals, else it comes by mail.
    const auto crystals = [before = store("info.user.credit").number()] {
        return Reward{Reward::Crystal, store("info.user.credit").number() - before};
    };
    const auto hasMail = [before = store("ntf.gift").number()] { return store("ntf.gift").number() > before; };
    const auto redeemed = [=] {
        Deed deed{.kind = kCouponAction, .effect = term(hasMail() ? "result_coupon_mail" : "result_coupon_msg")};
        if (const Reward gain = crystals(); gain.amount > 0)
            deed.name = "+ " + gain.amountText() + " " + gain.name();
        announce(deed);
        if (VeskGameMain* hub = VeskGameMain::current())
            hub->updateNotify();
    };
    const auto isRedeemed = [=] { return crystals().amount > 0 || hasMail(); };
    order("A02303", "/_content/use_coupon.php", {{"id", campaign}, {"code", mCouponCode}},
          {.ifLost = tellIfDone(this, requestStatus, isRedeemed, redeemed), .done = {this, redeemed}});
}
