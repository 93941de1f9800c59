/*
 * Shows an enemy's summary in a cell and reports a press with the id last set. The owner fills it
 * through setTarget and sets onClicked; what a choice leads to is the owner's business.
 */
#include "conquest/run/VeskConquerEnemyOne.h"

#include "bases/Fill.h"
#include "conquest/run/ConquestEnemy.h"
#include "core/OwnEmpire.h"
#include "engine/layouts/Layout.h"

void VeskConquerEnemyOne::bind(Binder& layout)
{
    BIND(layout, mEnemyImage, mShipIcon, mWeaponIcon, mSkillIcon0, mSkillIcon1, mAmount107, mNameLabel, mDescLabel,
         mLevelLabel, mScale, mGreatFrame, mNode108);
    mPower.bind(layout);
    layout.button("onButtonClicked", this, &VeskConquerEnemyOne::onButtonClicked);
}

void VeskConquerEnemyOne::setTarget(const std::string& id)
{
    // Kept before the record is looked up, so a press reports the id even when the table has no
    // record for it.
    mTargetId = DataText(id).number();
    const ConquestEnemy enemy(id);
    if (!enemy)
        return;
    setText(mAmount107, enemy.bountyText());
    setShown(mNode108, enemy.field("special_num").number() >= 1);
    setFittedText(mNameLabel, enemy.field("name"));
    setText(mDescLabel, enemy.field("desc"));
    setText(mLevelLabel, enemy.levelText());
    setShown(mGreatFrame, enemy.field("bounty_type").number() == 1);
    setText(mScale, enemy.field("scale"));
    enemy.show({mEnemyImage, mShipIcon, mWeaponIcon, mSkillIcon0, mSkillIcon1});
    mPower.show(ownFleetPower(), enemy.power());
}
