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
    const int rank = store("C06010.step").integer(), band = store("C06010.step2").integer();
    setText(mTitle, VeskLeagueScene::getLeagueName(grade));
    setText(mRank, rank == 1 ? term("league_1st") : replaceString(term("league_rank"), "{{rank}}", rank));
    setImage(mWinnerTrophy, Terms::getLeagueWinnerTrophyPath(grade));
    setShown(mWinnerTrophy, rank == 1);
    if (const char* key = band == 1 ? "league_1st" : bandKey(band))
        setText(mResultMsg0, term(std::string("msg_") + key));

    const LeagueMove move = earnedMove();
    const std::string next =
        replaceString(term("league_next"), "{{league}}", VeskLeagueScene::getLeagueName(grade + move));
    setText(mResultMsg1, next + " (" + moveText(move) + ")");
}
