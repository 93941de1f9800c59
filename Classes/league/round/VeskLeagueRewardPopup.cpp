/*
 * Fills the reward popup from a RoundResult and the current grade, both read at the time of
 * filling. Its button just closes it, so no order goes out from here.
 */
#include "league/round/VeskLeagueRewardPopup.h"

#include "core/Format.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "league/LeagueState.h"
#include "league/VeskLeagueScene.h"

void VeskLeagueRewardPopup::bind(Binder& layout)
{
    BIND(layout, mTitle, mMsg1, mPoint);
    layout.members("mNum%d", mNum, 1);
    layout.button("onRewardButtonClicked", this, &VeskLeagueRewardPopup::close);
}

void VeskLeagueRewardPopup::fill()
{
    const RoundResult result;
    const std::string league = VeskLeagueScene::getLeagueName(LeagueState().grade);
    setText(mTitle, replaceString(term("popup_league_reward"), "{{league}}", league));

    std::string rank = term("league_last_rank") + " " + std::to_string(result.rank);
    // Without a band key the line ends after the rank number; otherwise the band's name follows it
    // in brackets.
    if (const char* band = bandKey(result.band))
        rank += "(" + term(band) + ")";
    setText(mMsg1, rank);
    setText(mPoint, std::to_string(result.stars));
    // Slot 0 shows the league points, the three slots after it all show the same number of
    // elements.
    for (size_t slot = 0; slot < mNum.size(); ++slot)
        setText(mNum[slot], number_format(slot == 0 ? result.points : result.elements));
}
