/*
 * Declares a list row that keeps a copy of its player's entry and leaves attacks and records to
 * the page behind its weak owner.
 */
#pragma once

#include "engine/controls/Button.h"
#include "engine/drawing/Label.h"
#include "league/EmpireSigns.h"
#include "league/LeagueState.h"
#include "league/VeskLeagueStar.h"

#include <array>

// A forward declaration is enough for the weak pointer below; the .cpp includes the page's header,
// since it calls its methods.
class VeskLeagueGoing;

/// One member of the group: its standing, the stars taken from it, and after the round where it goes.
class VeskLeaguePlayerOne : public Node
{
public:
    void setData(const Json::Value& entry, int attacksAllowed);
    void forbidAttack();
    void setEndStatus(LeagueMove move);
    void addWinnerTrophy(int grade);

    // Set this for the buttons to work. It is weak, so that a row doesn't keep its page alive.
    Weak<VeskLeagueGoing> owner;

    void bind(Binder& layout) override;

private:
    void showStarsTaken(int stars);
    void showRole(bool own, bool roundsAreOver);
    void onButtonRecordClicked();
    void onButtonAttackClicked();

    // Filled by setData and sent with both clicks; before that it is a null value.
    Json::Value mEntry;
    EmpireSigns mSigns;
    Ref<Label> mRank, mRankBM, mRankBM2, mRankBM3, mLabelRank3;
    Ref<Label> mName, mLevel, mWinPoint, mAttackLeft, mEndStatusLabel;
    Ref<VeskLeagueStar> mMyPoint;
    Ref<Button> mButtonRecord, mButtonAttack;
    Ref<Node> mFrame, mBottomContainer, mMeContainer, mGetStarContainer, mEndContainer;
    Ref<Sprite> mEndStatusBg;
};
