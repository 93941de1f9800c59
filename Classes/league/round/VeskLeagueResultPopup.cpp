/*
 * Fills the popup from the current league state and a RoundResult, both read afresh here instead
 * of being handed in. The base class binds and fills its part first, then this class adds rank,
 * trophy and two messages.
 */
#include "league/round/VeskLeagueResultPopup.h"

#include "core/Format.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "league/LeagueState.h"
#include "league/VeskLeagueScene.h"

void VeskLeagueResultPopup::bind(Binder& layout)
{
    ResultPopup::bind(layout);
    BIND(layout, mRank, mWinnerTrophy, mResultMsg0, mResultMsg1);
}

void VeskLeagueResultPopup::fill()
{
    ResultPopup::fill();
    updateData();
}

void VeskLeagueResultPopup::updateData()
{
    const int grade = LeagueState().grade;
    const RoundResult result;
    const int rank = result.rank;
    setText(mTitle, VeskLeagueScene::getLeagueName(grade));
    setText(mRank, rank == 1 ? term("league_1st") : replaceString(term("league_rank"), "{{rank}}", rank));
    setImage(mWinnerTrophy, Terms::getLeagueWinnerTrophyPath(grade));
    setShown(mWinnerTrophy, rank == 1);
    // Band 1 has a fixed key, giving msg_league_1st. When bandKey returns null the label keeps the
    // text it had.
    if (const char* key = result.band == 1 ? "league_1st" : bandKey(result.band))
        setText(mResultMsg0, term(std::string("msg_") + key));

    const LeagueMove move = result.possibleMove();
    // The move is added to the grade: from grade 3, +1 names league 4, and 0 names league 3 again.
    const std::string next =
        replaceString(term("league_next"), "{{league}}", VeskLeagueScene::getLeagueName(grade + move));
    setText(mResultMsg1, next + " (" + moveText(move) + ")");
}
