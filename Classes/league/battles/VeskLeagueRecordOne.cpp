/*
 * Fills one row of the league's battle records: the other empire's signs and name, the kind of
 * battle, its age and its stars.
 */
#include "league/battles/VeskLeagueRecordOne.h"

#include "bases/Fill.h"
#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

void VeskLeagueRecordOne::bind(Binder& layout)
{
    mSigns.bind(layout, EmpireSigns::kNano);
    BIND(layout, mAttackDefense, mRecord, mTime, mPoint, mAttackMe);
    layout.button("onReplayButtonClicked", this, &VeskLeagueRecordOne::onReplayButtonClicked);
}

void VeskLeagueRecordOne::setJsonData(bool defence, const Json::Value& data)
{
    // The row keeps its own copy and reads from that, not from the caller's record.
    mData = data;
    const JsonView record(mData);
    setShown(mAttackMe, record("empire_id").id() == ownEmpireId());
    setImage(mAttackDefense, defence ? "img/icon/i-league-defensed.png" : "img/icon/i-league-attacked.png");
    mSigns.show(record);
    setFittedText(mRecord, replaceString(term(defence ? "msg_league_defense_record" : "msg_league_attack_record"),
                                         "{{name}}", nameAndLevelOf(record)));
    mAge.show(mTime, record("time"));
    // Earned stars come first, because setNewStarNum() checks them. With prev_star 2 and cur_star
    // 3, only the third place shows a won star.
    mPoint->setStarNum(record("prev_star").integer());
    mPoint->setNewStarNum(record("cur_star").integer());
}
