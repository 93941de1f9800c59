#pragma once

#include "bases/Popup.h"
#include "engine/controls/ScrollView.h"
#include "player/RankingRow.h"

/// The fighters against a raid's boss ("C16041"), the hardest hitter first.
class VeskNpcRaidInfoPopup : public Popup
{
public:
    VeskNpcRaidInfoPopup() : Popup(tags::VeskNpcRaidInfoPopup, kView) {}

    void setBossName(const std::string& name);
    void bind(Binder& layout) override;

private:
    static constexpr int kView = 1600;

    void fill() override;
    void onCloseClicked() { close(); }

    Ref<Label> mTtitleText, mTtitleSub, mNobody;
    Ref<ScrollView> mRankingScroll;
};

/// One of its rows: damage, then the number of attacks.
class VeskNpcRaidInfoPopupOne : public RankingRow
{
public:
    VeskNpcRaidInfoPopupOne()
        : RankingRow({"mContentRank", "mContentName", "mContentLevel", {"mContentPoint", "mContentPoint2"}})
    {
    }
};
