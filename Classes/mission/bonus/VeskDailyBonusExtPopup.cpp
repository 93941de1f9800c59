/*
 * Shows the login bonus from one stored text and receives the next day. updateData() notes the
 * days done in mDaysDone, which keeps that value through the request, so that it names both the
 * cell to stamp and the reward to tell. The stamp's end calls nextStep(), which closes the popup,
 * and closed() then tells the reward.
 */
#include "mission/bonus/VeskDailyBonusExtPopup.h"

#include "core/Features.h"
#include "core/LostAnswer.h"
#include "core/SharedPopups.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "popups/VeskActionItemAcquirePopup.h"

#include <sstream>

namespace
{
constexpr const char* kBonus = "info.user.bonus";

/// The server writes both into one text: "1 3".
struct LoginBonus {
    // An empty text leaves both at 0, so nothing is offered.
    int waits = 0, daysDone = 0;
    LoginBonus() { std::istringstream(store(kBonus).text()) >> waits >> daysDone; }
};
} // namespace

void VeskDailyBonusExtPopup::bind(Binder& layout)
{
    layout.members("mDayGroup%d", mDayGroup, 1);
    BIND(layout, mReceiveButton);
    layout.button("onConfirmButtonClicked", this, &VeskDailyBonusExtPopup::onConfirmButtonClicked);
    layout.button("onReceiveButtonClicked", this, &VeskDailyBonusExtPopup::onReceiveButtonClicked);
}

void VeskDailyBonusExtPopup::updateData()
{
    const LoginBonus bonus;
    mReceiveButton->setEnabled(bonus.waits > 0);
    mDaysDone = bonus.daysDone;
    for (int day = 0; day < std::ssize(mDayGroup); ++day) {
        const DataText image = Terms::getDailyInfo(day, "image");
        // Set even for a day without an image, since its stamp too must close the popup.
        mDayGroup[day]->onStamped = {this, &VeskDailyBonusExtPopup::nextStep};
        if (image.empty())
            continue;
        mDayGroup[day]->setData(Terms::getDailyInfo(day, "desc"), image.number(), day + 1);
        mDayGroup[day]->setComplete(day < mDaysDone);
    }
}

void VeskDailyBonusExtPopup::send_A12910()
{
    // mDaysDone is the count from before the request: if it was 3, a stored 4 proves the receipt.
    const auto isReceived = [this] { return LoginBonus().daysDone > mDaysDone; };
    order("A12910", "/_content/bonus_get_it.php", {},
          {.ifLost = tellIfDone(this, requestStatus, isReceived, [this] { tellBonus(); }),
           .done = {this, &VeskDailyBonusExtPopup::onReceived}});
}

void VeskDailyBonusExtPopup::onReceived()
{
    mReceiveButton->setEnabled(false);
    // Must precede close(), as closed() tells the reward only when this is set.
    mReceived = true;
    // With 3 days done, index 3 is the fourth cell, the one just received. Beyond the strip no
    // stamp would end, so the popup closes directly.
    if (mDaysDone >= 0 && mDaysDone < std::ssize(mDayGroup))
        mDayGroup[mDaysDone]->playCompleteAni(0);
    else
        close();
    // "1 3" becomes "0 4", while mDaysDone stays 3.
    setStore(kBonus, "0 " + std::to_string(LoginBonus().daysDone + int64_t{1}));
    features::refreshHubNotices();
}

void VeskDailyBonusExtPopup::tellBonus()
{
    VeskActionItemAcquirePopup* result = sharedPopups().showActionItemAcquirePopup();
    if (!result)
        return;
    result->setActionData("", term("result_daily_bonus"));
    result->insertItem(Terms::getMyItemMiniImagePath(Terms::getDailyInfo(mDaysDone, "image").number()),
                       Terms::getDailyInfo(mDaysDone, "desc"));
}
