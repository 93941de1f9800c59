/*
 * Fills the card of one group winner and passes the winner on when the record button is clicked.
 * The card keeps its own copy of the record, so the click can come long after setData.
 */
#include "league/round/VeskLeagueChampionOne.h"

#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "league/LeagueState.h"
#include "league/VeskLeagueScene.h"

void VeskLeagueChampionOne::bind(Binder& layout)
{
    mSigns.bind(layout, EmpireSigns::kBig);
    BIND(layout, mLeagueGrade, mGroup, mName, mLevel, mWinPoint, mWinnerTrophy);
    layout.button("onButtonRecordClicked", this, &VeskLeagueChampionOne::onButtonRecordClicked);
}

void VeskLeagueChampionOne::setData(const Json::Value& record)
{
    mRecord = record;
    const JsonView winner(mRecord);
    const int grade = winner("grade").integer();
    setText(mLeagueGrade, VeskLeagueScene::getLeagueName(grade));
    // Here "id" is the group's; the winner's own id is "empire_id", which the record button hands
    // on.
    setText(mGroup, groupText(winner("id").id()));
    setImage(mWinnerTrophy, Terms::getLeagueWinnerTrophyPath(grade));
    mSigns.show(winner);
    setText(mLevel, levelOf(winner));
    setFittedText(mName, nameOf(winner));
    setText(mWinPoint, format("%d/%d", winner("star").integer(), winner("max").integer()));
}

void VeskLeagueChampionOne::onButtonRecordClicked()
{
    onRecord(JsonView(mRecord)("empire_id").id(), mRecord);
}
