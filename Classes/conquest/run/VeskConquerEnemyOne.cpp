#include "conquest/run/VeskConquerEnemyOne.h"

#include "bases/Fill.h"
#include "conquest/run/ConquestEnemy.h"
#include "core/Store.h"
#include "engine/layouts/Layout.h"

void VeskConquerEnemyOne::bind(Binder& layout)
{
    layout.member("mEnemyImage", mEnemyImage);
    layout.member("mShipIcon", mShipIcon);
    layout.member("mWeaponIcon", mWeaponIcon);
    layout.member("mSkillIcon0", mSkillIcon0);
    layout.member("mSkillIcon1", mSkillIcon1);
    layout.member("mAmount107", mAmount107);
    layout.member("mNameLabel", mNameLabel);
    layout.member("mDescLabel", mDescLabel);
    layout.member("mLevelLabel", mLevelLabel);
    layout.member("mScale", mScale);
    layout.member("mGreatFrame", mGreatFrame);
    layout.member("mNode108", mNode108);
    mPower.bind(layout);
    layout.button("onButtonClicked", this, &VeskConquerEnemyOne::onButtonClicked);
}

void VeskConquerEnemyOne::setTarget(const std::string& id)
{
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
    mPower.show(store("info.user.fleet_power").number(), enemy.power());
}
