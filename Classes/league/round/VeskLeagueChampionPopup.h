#pragma once

#include "bases/Popup.h"
#include "engine/controls/ScrollView.h"
#include "league/round/VeskLeagueChampionOne.h"

#include <map>

/// The winners of all groups, from the highest grade down. Its arrows go from grade to grade.
class VeskLeagueChampionPopup : public Popup
{
public:
    static constexpr int kTag = 140;

    VeskLeagueChampionPopup() : Popup(kTag, 2912) {}

    VeskLeagueChampionOne::RecordRequest onRecord;

    void bind(Binder& layout) override;

protected:
    void fill() override;

private:
    void makeChampionList();
    void selectGrade(int grade);
    void onLeftButtonClicked(Object*, ControlEvent);
    void onRightButtonClicked(Object*, ControlEvent);
    void onCloseButtonClicked(Object*, ControlEvent) { close(); }

    /// The first card of each grade that has a winner.
    std::map<int, Ref<Node>> mGrades;
    int mSelectedGrade = -1;
    Ref<Label> mTitle;
    Ref<ScrollView> mScrollView;
    Ref<Node> mNoWinners;
};
