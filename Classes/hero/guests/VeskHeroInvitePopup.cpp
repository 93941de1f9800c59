/*
 * Shows how many of each invitation item and how many hero points the player holds, and passes the
 * choice on to the page in owner. The opener has to set owner before a button is used. Item
 * buttons carry modes 1 to 3, one more than the item's index in kInvitations.
 */
#include "hero/guests/VeskHeroInvitePopup.h"

#include "core/Offers.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "hero/HeroRecord.h"

namespace
{
constexpr int kInvitationShop = 154;
// The first three places of the label and button arrays belong to the items, the fourth to the
// points.
constexpr size_t kNotForSale = 2, kPoints = 3, kKinds = 3;
} // namespace

void VeskHeroInvitePopup::bind(Binder& layout)
{
    layout.members("mAmount%d", mAmount);
    layout.members("mLabel%d", mLabel);
    layout.members("mButton%d", mButton);
    layout.button("onButton0Clicked", this, &VeskHeroInvitePopup::onItemButtonClicked<1>);
    layout.button("onButton1Clicked", this, &VeskHeroInvitePopup::onItemButtonClicked<2>);
    layout.button("onButton2Clicked", this, &VeskHeroInvitePopup::onItemButtonClicked<3>);
    layout.button("onButton3Clicked", this, &VeskHeroInvitePopup::onPointsButtonClicked);
    layout.button("onCloseClicked", this, &VeskHeroInvitePopup::onCloseClicked);
}

void VeskHeroInvitePopup::fill()
{
    for (size_t i = 0; i < kKinds; ++i) {
        const int owned = store(kInvitations[i]).integer();
        mAmount[i]->setText(std::to_string(owned) + "\n" + term("own"));
        // An item that has run out offers a purchase instead, except the one at index 2, whose
        // button is disabled.
        mLabel[i]->setText(term(owned > 0 || i == kNotForSale ? "button_hero_item" : "button_buy_hero_item"));
        mButton[i]->setEnabled(owned > 0 || i != kNotForSale);
    }
    const int points = store(kHeroPoints).integer();
    mAmount[kPoints]->setText(std::to_string(points) + term("own_p") + "\n" + term("own"));
    mLabel[kPoints]->setText(" " + term("button_use_hero_point_num") + " " + term("button_use_hero_point"));
    // Exactly the price is enough: at a price of 100, 100 points enable the button and 99 do not.
    mButton[kPoints]->setEnabled(points >= store(kPointsForVisitor).integer());
}

void VeskHeroInvitePopup::chooseItem(int mode)
{
    // The mode must be 1 to 3, as it is turned into an index unchecked. With none in stock the
    // player is sent to the shop, and afterShop says how to go on.
    if (store(kInvitations[mode - 1]).integer() <= 0)
        offers().goShopByError(kInvitationShop, afterShop);
    else
        closeThen({owner.get(), [page = owner.get(), mode] { page->send_A16002(mode); }});
}
