/*
 * Shows one attack report as a row. setData keeps the attacker's id for the strike-back button and
 * hands the outcome to setStatusDefenceSuccess, which shows either the points or the gold and
 * minerals. Both groups are filled whatever the outcome; only their visibility differs.
 */
#include "player/info/VeskInfoDefenseOne.h"

#include "bases/Fill.h"
#include "core/Format.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "warroom/WarRoomApi.h"

void VeskInfoDefenseOne::bind(Binder& layout)
{
    BIND(layout, mNewImg, mResult, mFrom, mResGroup, mGold, mMine, mPointGroup, mPoint, mTime);
    layout.button("onAttackButtonClicked", this, &VeskInfoDefenseOne::onAttackButtonClicked);
}

void VeskInfoDefenseOne::setData(const JsonView& report)
{
    // The highest result code that counts as a defeat: 100 is a defeat, 101 a successful defence.
    constexpr int kLastDefeat = 100;
    const JsonView result = report("result");
    mAttacker = report("e_id").id();
    setShown(mNewImg, report("isRead").number() != 1);
    setFittedText(mFrom, urlDecode(report("e_name").text()) +
                             format("(%s %d)", term("icon_lv").c_str(), report("e_level").integer()));
    setStatusDefenceSuccess(result("result").number() > kLastDefeat);
    setText(mPoint, term("war_win_point") + format("\n +%d", result("warPoint").integer()));
    setText(mGold, number_format(result("gold").number()));
    setText(mMine, number_format(result("mineral").number()));
    mAge.show(mTime, report("time"));
}

void VeskInfoDefenseOne::setStatusDefenceSuccess(bool held)
{
    setText(mResult, term(held ? "defense_success" : "defense_fail"));
    if (!held)
        setAlarmed(mResult);
    setShown(mPointGroup, held);
    setShown(mResGroup, !held);
}

void VeskInfoDefenseOne::onAttackButtonClicked()
{
    // Until setData has run, mAttacker is kNobody and a tap does nothing.
    if (mAttacker != kNobody)
        openWarRoom({.type = kWarOfRaces, .targetId = mAttacker});
}
