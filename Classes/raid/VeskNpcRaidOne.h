#pragma once

#include "core/Store.h"
#include "core/StoredClock.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"

class VeskNpcRaid;

/// One raid of the list: the boss, what is left of it and of the time, and what the player can do about it.
class VeskNpcRaidOne : public Layer
{
public:
    void show(VeskNpcRaid* list, const JsonView& raid);
    Button* attackButton() const { return mBtnAttack; }

    void bind(Binder& layout) override;

private:
    void setHp(int64_t cur, int64_t max);
    void setGrade(int grade);
    void setOwnControls(bool helpAsked, bool mayGiveUp);
    void setFeature();
    void showTime(int);

    void onBtnAttackClicked();
    void onBtnInfoClicked();
    void onButtonHelpClicked();
    void onButtonGiveupClicked();
    void send_A16044();
    void send_A16045();
    void helpRequested();

    Weak<VeskNpcRaid> raidList;
    int raidId = -1, alienId = -1;
    int64_t finderEmpireId = -1, mEnd = 0;
    StoredClock mClock;

    Ref<Button> mBtnAttack, mButtonHelp, mButtonGiveup;
    Ref<Sprite> mBossImg, mFeatureIcon;
    Ref<Node> mFeatureIconContainer, mTimeGroup, mGrade, mStarMark;
    Ref<Label> mName, mLevel, mFinderTxt, mTime, mHp, mHpMax, mDetailInfoNum;
    Ref<NinePatch> mCurHp, mMaxHp;
};
