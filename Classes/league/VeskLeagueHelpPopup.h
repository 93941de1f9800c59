#pragma once

#include "bases/HelpPopup.h"

/// The league's rules in three tabs, and in a fourth what each grade pays. That one opens on a grade as its page.
class VeskLeagueHelpPopup : public HelpPopup
{
public:
    static constexpr int kRewardTab = 3;

    VeskLeagueHelpPopup() : HelpPopup(tags::VeskLeagueHelpPopup, 2910, "vqdata_league_help.xml", kRewardTab) {}
    void bind(Binder& layout) override;

protected:
    void arrangeOwnContents(int tab, int page) override;
    void turnTo(int tab, int page) override;

private:
    static constexpr size_t kRows = 5;

    void arrangeRewardContents(const pugi::xml_node& entry);
    void showBands(const pugi::xml_node& entry);

    Ref<Node> mRewardContents;
    Ref<Sprite> mGradeImg;
    Ref<Label> mGradeName, mElementNum;
    std::array<Ref<Label>, kRows> mRewardRanking, mRewardNum, mRewardItem;
};
