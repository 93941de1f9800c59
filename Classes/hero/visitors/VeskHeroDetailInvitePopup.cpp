/*
 * Presents one visitor with his price and passes the decision on. show builds and opens the popup
 * and returns it, so that the caller can attach what hiring and refusing do; the popup sends no
 * request itself.
 */
#include "hero/visitors/VeskHeroDetailInvitePopup.h"

#include "core/Features.h"
#include "core/Format.h"
#include "core/Popups.h"
#include "engine/layouts/Layout.h"

VeskHeroDetailInvitePopup* VeskHeroDetailInvitePopup::show(int position, bool showsExperience)
{
    // Checked before any layout is read, so a position that has become invalid opens nothing.
    if (!visitorAt(position).exists())
        return nullptr;
    auto* popup = readLayout<VeskHeroDetailInvitePopup>("ccb/hero/VeskHeroDetailInvitePopup");
    if (!popup)
        return nullptr;
    // Has to be set before the popup is added, because fill looks up the visitor by it.
    popup->subject = position;
    popup->mVeskHeroOneLarge->showsExperience = showsExperience;
    constexpr int kScreen = 303, kHireGuide = 313;
    features::tagForTutorial(popup->mButton0, kScreen, kHireGuide, -1);
    popups().addModalPopup(popup);
    return popup;
}

void VeskHeroDetailInvitePopup::bind(Binder& layout)
{
    BIND(layout, mVeskHeroOneLarge, mHeroMent, mCostNum0, mTooltipNode, mButton0, mButton2);
    layout.button("onButton0Clicked", this, &VeskHeroDetailInvitePopup::onButton0Clicked);
    layout.button("onButton1Clicked", this, &VeskHeroDetailInvitePopup::onButton1Clicked);
    layout.button("onButtonRefuseClicked", this, &VeskHeroDetailInvitePopup::onButtonRefuseClicked);
}

void VeskHeroDetailInvitePopup::fill()
{
    const JsonView hero = visitorAt(subject);
    mVeskHeroOneLarge->heroIndex = subject;
    mVeskHeroOneLarge->isVisitor = true;
    mVeskHeroOneLarge->updateData();
    mCostNum0->setText(number_format(hero("cost_gold").number()));

    // A visitor with a collection id above 0 cannot be refused here and shows no skill tooltip.
    const bool unique = hero("collection_id").integer() > 0;
    mTooltipNode->setVisible(hero("skill_id").flag() && !unique);
    mButton2->setEnabled(!unique);
    // Without a saying the label keeps its text from the layout.
    if (const std::string saying = heroSaying(hero); !saying.empty())
        mHeroMent->setText(saying);
}
