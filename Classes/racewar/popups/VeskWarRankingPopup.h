#pragma once

#include "engine/controls/ScrollView.h"
#include "player/RankingRow.h"

/// The best of the player's race and grade ("C07030"), as the contents of a tab.
class VeskWarRankingPopup : public Layer
{
public:
    void bind(Binder& layout) override;
    void onEnter() override;

private:
    Ref<Label> mTtitleText, mNobody;
    Ref<ScrollView> mRankingScroll;
};

/// One of its rows.
class VeskWarRankingOne : public RankingRow
{
public:
    VeskWarRankingOne() : RankingRow({"mContentRank", "mContentName", "mContentLevel", {"mContentPoint"}}) {}
};
