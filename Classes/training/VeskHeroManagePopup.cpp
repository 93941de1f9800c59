/*
 * Offers five kinds of training and lets the hero's record decide which can be chosen. Buttons,
 * marks and click handlers are all matched by the index of VeskHeroManage::TrainKind, so the
 * numbers in the layout have to follow that order. The menu starts no training itself but passes
 * the kind to its owner.
 */
#include "training/VeskHeroManagePopup.h"

#include "core/Features.h"
#include "core/Tags.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "hero/HeroRecord.h"
#include "hero/TrainingRules.h"

namespace
{
constexpr int kScreen = 307, kAbilityGuide = 331, kExperienceGuide = 335;
}

VeskHeroManagePopup::VeskHeroManagePopup() : TrainingMenu(tags::VeskHeroManagePopup)
{
    setTouchEnabled(true);
}

void VeskHeroManagePopup::bind(Binder& layout)
{
    BIND(layout, mPopupBox, mClose);
    layout.members("mButton%d", mButtons);
    // The marks are optional in the layout, unlike the buttons.
    layout.members("mMax%d", mMax, 0, Binder::Optional);
    layout.button("onButton0Clicked", this, &VeskHeroManagePopup::onButtonClicked<VeskHeroManage::kTrainStat>);
    layout.button("onButton1Clicked", this, &VeskHeroManagePopup::onButtonClicked<VeskHeroManage::kTrainSkill>);
    layout.button("onButton2Clicked", this, &VeskHeroManagePopup::onButtonClicked<VeskHeroManage::kTrainAbility>);
    layout.button("onButton3Clicked", this, &VeskHeroManagePopup::onButtonClicked<VeskHeroManage::kTrainLeader>);
    layout.button("onButton4Clicked", this, &VeskHeroManagePopup::onButtonClicked<VeskHeroManage::kTrainExperience>);
    layout.button("onCloseClicked", this, &VeskHeroManagePopup::onCloseClicked);
}

void VeskHeroManagePopup::fill()
{
    features::tagForTutorial(mButtons[VeskHeroManage::kTrainAbility], kScreen, kAbilityGuide, -1);
    features::tagForTutorial(mButtons[VeskHeroManage::kTrainExperience], kScreen, kExperienceGuide, -1);
    updateButton();
}

void VeskHeroManagePopup::updateButton()
{
    const JsonView hero = heroAt(heroIndex());
    // With a limit of 10, a hero with 10 stat trainings loses the button and gets the mark; at 9
    // it is the other way round.
    const bool statsSpent = hero.at("num_stat_train").integer() >= setting("max_train_stat");
    setEnabled(mButtons[VeskHeroManage::kTrainStat], !statsSpent);
    setEnabled(mButtons[VeskHeroManage::kTrainSkill], hero.at("skill_id").integer() != 0);
    setEnabled(mButtons[VeskHeroManage::kTrainAbility], canTrainAbility(hero));
    setEnabled(mButtons[VeskHeroManage::kTrainLeader], hero.at("leader_id").integer() != 0);
    // All marks are cleared first, so one left from an earlier update can't stay; only stat and
    // ability training can set theirs again.
    for (Node* mark : mMax)
        setShown(mark, false);
    setShown(mMax[VeskHeroManage::kTrainStat], statsSpent);
    setShown(mMax[VeskHeroManage::kTrainAbility], isAbilitySpent(hero));
}

// Enabling this way ignores the hero's record, so a spent training is lit as well until
// updateButton() judges each button anew.
void VeskHeroManagePopup::setAllButtonEnable(bool enabled)
{
    for (Button* button : mButtons)
        setEnabled(button, enabled);
    setEnabled(mClose, enabled);
}

template <VeskHeroManage::TrainKind kind> void VeskHeroManagePopup::onButtonClicked()
{
    // Without an owner the tap does nothing.
    if (owner)
        owner->beginTraining(kind);
}

void VeskHeroManagePopup::registerTouches()
{
    touches().add(this, kBeforeAllTouches, false);
}

bool VeskHeroManagePopup::touchBegan(Touch* touch)
{
    // A bounding box is measured in the parent's coordinates, so the touch is converted by the
    // parent and not by the box itself.
    const bool inside = mPopupBox->boundingBox().contains(mPopupBox->parent()->toLocal(touch->location()));
    if (!inside)
        close();
    // Only a touch inside the box is claimed; one beside it has closed the menu and is not
    // followed further.
    return inside;
}
