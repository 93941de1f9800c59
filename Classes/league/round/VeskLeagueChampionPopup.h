#pragma once

#include "bases/Popup.h"
#include "engine/controls/ScrollView.h"
#include "league/round/VeskLeagueChampionOne.h"

#include <map>

/// The winners of all groups, from the highest grade down. Its arrows go from grade to grade.
class VeskLeagueChampionPopup : public Popup
{
public:
    VeskLeagueChampionPopup() : Popup(tags::VeskLeagueChampionPopup, 2912) {}

    VeskLeagueChampionOne::RecordRequest onRecord;

    void bind(Binder& layout) override;

protected:
    void fill() override;

private:
    enum Direction { kLower, kHigher };

    void makeChampionList();
    void scrollToNextGrade(Direction direction);
    void onLeftButtonClicked() { scrollToNextGrade(kLower); }
    void onRightButtonClicked() { scrollToNextGrade(kHigher); }

    /// The first card of each grade that has a winner.
    std::map<int, Ref<Node>> mGrades;
    Ref<Label> mTitle;
    Ref<ScrollView> mScrollView;
    Ref<Node> mNoWinners;
};
