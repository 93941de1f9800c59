/*
 * Shows the wanted enemy in full and makes it the target if the player says so. The caller sets
 * subject before adding the popup, because fill builds mEnemy from it. Once chosen, the steps
 * follow one another: the server's answer, the notices, the enemy's line, the closing of the popup
 * and the war room.
 */
#include "conquest/run/VeskConquerEnemyInfoPopup.h"

#include "conquest/ConquestDialogue.h"
#include "conquest/ConquestRun.h"
#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "core/RepeatBattle.h"
#include "core/Server.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "warroom/WarRoomApi.h"

void VeskConquerEnemyInfoPopup::bind(Binder& layout)
{
    BIND(layout, mEnemyName, mEnemyLevel, mEnemyDesc, mEnemyDesc2, mEnemyMent, mEnemyCrime, mEnemyCompare,
         mFleetScaleNum, mAmount107, mEnemyImage, mIcon108, mFleetIcon, mWeaponIcon, mSkillIcon, mAbilityIcon);
    layout.members("mLDIcon%d", mLDIcon);
    mPower.bind(layout);
    layout.button("onButton0Clicked", this, &VeskConquerEnemyInfoPopup::onButton0Clicked);
    layout.button("onButton1Clicked", this, &VeskConquerEnemyInfoPopup::onButton1Clicked);
}

void VeskConquerEnemyInfoPopup::fill()
{
    mEnemy = ConquestEnemy(std::to_string(subject));
    if (!mEnemy)
        return;
    setText(mEnemyName, mEnemy.field("name"));
    setText(mEnemyLevel, mEnemy.levelText());
    setText(mEnemyDesc, mEnemy.field("desc"));
    setText(mEnemyDesc2, mEnemy.field("desc2"));
    setText(mEnemyMent, mEnemy.field("ment"));
    setText(mEnemyCrime, mEnemy.crimes());
    setText(mAmount107, mEnemy.bountyText());
    setShown(mIcon108, mEnemy.field("special").number() == 1);
    mEnemy.show({mEnemyImage, mFleetIcon, mWeaponIcon, mSkillIcon, mAbilityIcon});
    showComparison();
    showDrops();
}

void VeskConquerEnemyInfoPopup::showComparison()
{
    const int64_t own = ownFleetPower();
    // The four settings must fall from the first to the last. If they were 150, 120, 80 and 50,
    // equal powers, at 100 percent, would reach 80 first and give 3; a power that reaches none
    // gives 5.
    const int verdict =
        conquest::verdict(own, mEnemy.power(),
                          {setting("conquest_1"), setting("conquest_2"), setting("conquest_3"), setting("conquest_4")});
    setText(mFleetScaleNum, number_format(mEnemy.power()));
    setText(mEnemyCompare, term(format("conquest_compare_%d", verdict)));
    mPower.show(own, mEnemy.power());
}

void VeskConquerEnemyInfoPopup::showDrops()
{
    // Icons fill from the front: two drops set slots 0 and 1, and slot 2 stays as laid out. The
    // slot isn't checked against the array, so drops must not return more ids than there are
    // icons.
    for (size_t slot = 0; const int item : mEnemy.drops()) {
        setImage(mLDIcon[slot], Terms::getMyItemMiniImagePath(item));
        setShown(mLDIcon[slot++], true);
    }
}

void VeskConquerEnemyInfoPopup::onButton0Clicked()
{
    // A cell without an enemy passes on 0, and then there is no target to send.
    if (subject != 0)
        ask("A07702", "//_content/conquer_target.php", {{"tid", subject}},
            {this, &VeskConquerEnemyInfoPopup::onRecvPacket});
}

void VeskConquerEnemyInfoPopup::onRecvPacket()
{
    // Noted only after the server has answered, so that a request without an answer leaves the
    // former selection.
    repeatBattle().conquestSelection = subject;
    afterNotices({this, &VeskConquerEnemyInfoPopup::showScenario});
}

void VeskConquerEnemyInfoPopup::showScenario()
{
    if (!hasClosed()) // by the back key, under a title's notice
        showConquestLine(tags::kConquestEnemyLine, mEnemy.field("image").c_str(), mEnemy.field("ment"),
                         {this, [this] { closeThen(this, &VeskConquerEnemyInfoPopup::goToBattle); }});
}

void VeskConquerEnemyInfoPopup::goToBattle()
{
    openWarRoom({.type = kWarConquest});
}
