#include "league/round/VeskLeagueChampionPopup.h"

#include "bases/Lists.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "league/LeagueState.h"
#include "league/VeskLeagueScene.h"

namespace
{
constexpr float kGap = 10, kScrollSeconds = 0.25f;
}

void VeskLeagueChampionPopup::bind(Binder& layout)
{
    layout.member("mTitle", mTitle);
    layout.member("mScrollView", mScrollView);
    layout.member("mNoWinners", mNoWinners);
    layout.button("onLeftButtonClicked", this, &VeskLeagueChampionPopup::onLeftButtonClicked);
    layout.button("onRightButtonClicked", this, &VeskLeagueChampionPopup::onRightButtonClicked);
    layout.button("onCloseButtonClicked", this, &VeskLeagueChampionPopup::onCloseButtonClicked);
}

void VeskLeagueChampionPopup::fill()
{
    setText(mTitle, term("popup_league_winner") + " " + roundText(LeagueState().round));
    makeChampionList();
    mSelectedGrade = mGrades.empty() ? -1 : mGrades.rbegin()->first;
}

void VeskLeagueChampionPopup::makeChampionList()
{
    mGrades.clear();
    std::vector<Node*> cards;
    const int lowest = VeskLeagueScene::getMinGrade();
    for (int grade = VeskLeagueScene::getMaxGrade(); grade >= lowest; --grade) {
        for (const JsonView winner : store("C06009.lw_list")) {
            if (winner("grade").number() != grade)
                continue;
            if (auto* card = readLayout<VeskLeagueChampionOne>("ccb/VeskLeagueChampionOne", this)) {
                card->setData(winner.json());
                card->onRecord = onRecord;
                mGrades.emplace(grade, card);
                cards.push_back(card);
            }
        }
    }
    placeStrip(mScrollView, cards, {.gap = kGap});
    setShown(mNoWinners, cards.empty());
}

void VeskLeagueChampionPopup::selectGrade(int grade)
{
    mSelectedGrade = grade;
    const float end = std::min(mScrollView->lowestOffset().x, 0.0f);
    mScrollView->setOffset({std::max(kGap - mGrades[grade]->boundingBox().x, end), 0}, kScrollSeconds);
}

void VeskLeagueChampionPopup::onLeftButtonClicked(Object*, ControlEvent)
{
    if (const auto selected = mGrades.find(mSelectedGrade); selected != mGrades.begin() && selected != mGrades.end())
        selectGrade(std::prev(selected)->first);
}

void VeskLeagueChampionPopup::onRightButtonClicked(Object*, ControlEvent)
{
    if (const auto higher = mGrades.upper_bound(mSelectedGrade); higher != mGrades.end())
        selectGrade(higher->first);
}
