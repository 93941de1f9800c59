#pragma once

#include "bases/Popup.h"
#include "bases/PowerBar.h"
#include "conquest/run/ConquestEnemy.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"

#include <array>

/// The wanted poster of the enemy whose id is its `subject`. Chosen as the target, the enemy has a word to say, and the
/// war room opens.
class VeskConquerEnemyInfoPopup : public Popup
{
public:
    VeskConquerEnemyInfoPopup() : Popup(tags::VeskConquerEnemyInfoPopup, 1502) {}
    void bind(Binder& layout) override;

private:
    void fill() override;
    void showComparison();
    void showDrops();
    void onButton0Clicked();
    void onButton1Clicked() { close(); }
    void onRecvPacket();
    void showScenario();
    void goToBattle();

    ConquestEnemy mEnemy;
    Ref<Label> mEnemyName, mEnemyLevel, mEnemyDesc, mEnemyDesc2, mEnemyMent, mEnemyCrime;
    Ref<Label> mEnemyCompare, mFleetScaleNum, mAmount107;
    Ref<Sprite> mEnemyImage, mIcon108, mFleetIcon, mWeaponIcon, mSkillIcon, mAbilityIcon;
    std::array<Ref<Sprite>, 3> mLDIcon;
    PowerBar mPower;
};
