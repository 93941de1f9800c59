/*
 * Looks up the stored captain in the NPC data file, shows its name, level, words and picture, and
 * sets its power against that of the player's own fleet. An attack first closes the popup, then
 * hands the enemy's name and level to the explore state and calls `onAttack`. Fleeing, by button
 * or back key, just closes it.
 */
#include "campaign/popups/VeskWarEnemyInfoPopup.h"

#include "campaign/VeskExplore.h"
#include "core/Features.h"
#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "core/Popups.h"
#include "core/RepeatBattle.h"
#include "core/Store.h"
#include "core/Waiting.h"
#include "data/DataFiles.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "warprocess/BattleRecord.h"

namespace
{
constexpr int kScreen = 503, kAttackGuide = 521;
} // namespace

void VeskWarEnemyInfoPopup::bind(Binder& layout)
{
    BIND(layout, mButton0, mFleetScaleContent, mEnemyName, mEnemyLevel, mEnemyMent, mEnemyImage);
    mPower.bind(layout);
    layout.button("onButton0Clicked", this, &VeskWarEnemyInfoPopup::onButton0Clicked);
    layout.button("onButton1Clicked", this, &VeskWarEnemyInfoPopup::onButton1Clicked);
}

void VeskWarEnemyInfoPopup::fill()
{
    waiting().disableTouchForAWhile(timelines()->duration("appear"));
    features::tagForTutorial(mButton0, kScreen, kAttackGuide, -1);
    pugi::xml_document npcs;
    loadXmlDoc(npcs, "vqdata_npcnew.xml");
    const std::string id = std::to_string(store(kCaptain).number());
    const int64_t scale = store(kCaptainsPower).number();
    // Without a matching id, the labels and the power bar are left untouched; so is the label or
    // picture for which the entry has no element.
    for (const pugi::xml_node npc : npcs.child("npcdatas").children("npcdata")) {
        if (id != npc.child_value("id"))
            continue;
        if (npc.child("name"))
            setText(mEnemyName, npc.child_value("name"));
        if (npc.child("level"))
            setText(mEnemyLevel, term("icon_lv") + " " + npc.child_value("level"));
        if (npc.child("ment"))
            setText(mEnemyMent, npc.child_value("ment"));
        if (npc.child("image"))
            Terms::setNPCImageSmall(mEnemyImage, numberOf(npc, "image"));
        setText(mFleetScaleContent, number_format(scale));
        mPower.show(ownFleetPower(), scale);
    }
}

void VeskWarEnemyInfoPopup::appeared()
{
    repeatBattle().setAutoWarTargetButton(mButton0);
}

void VeskWarEnemyInfoPopup::backKeyPressed()
{
    press(this, "onButton1Clicked");
}

void VeskWarEnemyInfoPopup::onButton0Clicked()
{
    constexpr float kUntilWarRoom = 1.5f;
    closeThen(this, &VeskWarEnemyInfoPopup::attack);
    popups().setClosePopupDelay(kUntilWarRoom);
}

void VeskWarEnemyInfoPopup::attack()
{
    // The texts come from the labels, so the level already carries the `icon_lv` term in front of
    // its number.
    explore().enemyLevel = mEnemyLevel->text();
    explore().enemyName = mEnemyName->text();
    onAttack();
}
