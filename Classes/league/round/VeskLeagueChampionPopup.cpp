/*
 * Lays out a card for each group winner in a strip, sorted by grade, and lets two buttons jump
 * between grades. makeChampionList builds the cards from "C06009.lw_list" and notes where each
 * grade begins; scrollToNextGrade works from those notes. The opener must set onRecord before the
 * popup fills, because it is copied to the cards there.
 */
#include "league/round/VeskLeagueChampionPopup.h"

#include "bases/Lists.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "league/LeagueState.h"
#include "league/VeskLeagueScene.h"

#include <cmath>
#include <optional>

namespace
{
// A grade less than kShortestWay off counts as already reached, so rounding can't hold the list in
// place.
constexpr float kGap = 10, kShortestWay = 1, kScrollSeconds = 0.25f;
}

void VeskLeagueChampionPopup::bind(Binder& layout)
{
    BIND(layout, mTitle, mScrollView, mNoWinners);
    layout.button("onLeftButtonClicked", this, &VeskLeagueChampionPopup::onLeftButtonClicked);
    layout.button("onRightButtonClicked", this, &VeskLeagueChampionPopup::onRightButtonClicked);
    layout.button("onCloseButtonClicked", this, &VeskLeagueChampionPopup::close);
}

void VeskLeagueChampionPopup::fill()
{
    setText(mTitle, term("popup_league_winner") + " " + roundText(LeagueState().round));
    makeChampionList();
}

void VeskLeagueChampionPopup::makeChampionList()
{
    mGrades.clear();
    std::vector<Node*> cards;
    const int lowest = VeskLeagueScene::getMinGrade();
    // The outer loop sets the order, whatever order the list has.
    for (int grade = VeskLeagueScene::getMaxGrade(); grade >= lowest; --grade) {
        for (const JsonView winner : store("C06009.lw_list")) {
            if (winner("grade").number() != grade)
                continue;
            if (auto* card = readLayout<VeskLeagueChampionOne>("ccb/VeskLeagueChampionOne", this)) {
                card->setData(winner.json());
                card->onRecord = onRecord;
                // A later card of the same grade doesn't replace the first, since emplace keeps an
                // existing key.
                mGrades.emplace(grade, card);
                cards.push_back(card);
            }
        }
    }
    placeStrip(mScrollView, cards, {.gap = kGap, .after = kGap, .y = 0});
    setShown(mNoWinners, cards.empty());
}

/// Goes by where the list stands: the player may have dragged it, and the last few grades share its end.
void VeskLeagueChampionPopup::scrollToNextGrade(Direction direction)
{
    const float now = mScrollView->offset().x, end = std::min(mScrollView->lowestOffset().x, 0.0f);
    std::optional<float> nearest;
    for (const auto& [grade, card] : mGrades) {
        // Offsets fall from 0 towards end. With cards at 10, 510 and 1010 and end at -800, they
        // are 0, -500 and -800; from -500, kLower goes to -800 and kHigher to 0.
        const float offset = std::max(kGap - card->boundingBox().x, end);
        const float way = direction == kHigher ? offset - now : now - offset;
        if (way >= kShortestWay && (!nearest || way < std::abs(*nearest - now)))
            nearest = offset;
    }
    if (nearest)
        mScrollView->setOffset({*nearest, 0}, kScrollSeconds);
}
