/*
 * Shows a referred player with six marks: the first for a payment, the other five for levels.
 */
#include "friends/referral/VeskFriendPopupReferralOne.h"

#include "bases/Fill.h"
#include "engine/layouts/Layout.h"

VeskFriendPopupReferralOne* VeskFriendPopupReferralOne::createOne(Node* owner)
{
    return readLayout<VeskFriendPopupReferralOne>("ccb/VeskFriendPopupReferralOne", owner);
}

void VeskFriendPopupReferralOne::bind(Binder& layout)
{
    bindRow(layout, "mLevel", "mImage");
    layout.members("mChecked%d", mChecked);
}

void VeskFriendPopupReferralOne::setData(const Acquaintance& who, bool hasPaid)
{
    constexpr int kLevelsAStep = 10;
    show(who, "icon_lv");
    setShown(mChecked[0], hasPaid);
    // Mark n needs level n * 10, so level 27 shows marks 1 and 2, and level 50 shows all five.
    for (int step = 1; step < std::ssize(mChecked); ++step)
        setShown(mChecked[step], who.level >= step * kLevelsAStep);
}
