/*
 * Fills the rewards tab of the help popup from the league's file; the other tabs go through the
 * base class. Opening the tab and turning its pages both end in arrangeRewardContents(), which
 * shows one grade's badge, name and star reward, has showBands() fill the rows, and passes the
 * grade's place to showPlace().
 */
#include "league/VeskLeagueHelpPopup.h"

#include "core/Format.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "league/LeagueState.h"
#include "league/VeskLeagueScene.h"

namespace
{
constexpr struct {
    const char *field, *text;
    LeagueMove move;
} kBands[] = {
    {"reward_point1", "league_1st", kPromoted},  {"reward_point3", "league_25", kPromoted},
    {"reward_point4", "league_50", kStays},      {"reward_point5", "league_75", kStays},
    {"reward_point6", "league_100", kRelegated},
};

// Grades run from the lowest up, so a promotion leads to the next sibling and a relegation to the
// previous one. The line is empty for a band that stays, and where no such neighbour exists: the
// highest grade can't rise, the lowest can't fall.
std::string moveLine(const pugi::xml_node& entry, LeagueMove move)
{
    const pugi::xml_node next =
        move == kPromoted ? entry.next_sibling("league_data") : entry.previous_sibling("league_data");
    return move != kStays && next ? moveText(move, next.child_value("name")) : "";
}
} // namespace

void VeskLeagueHelpPopup::bind(Binder& layout)
{
    HelpPopup::bind(layout);
    BIND(layout, mRewardContents, mGradeImg, mGradeName, mElementNum);
    layout.members("mRewardRanking%d", mRewardRanking);
    layout.members("mRewardNum%d", mRewardNum);
    layout.members("mRewardItem%d", mRewardItem);
}

void VeskLeagueHelpPopup::arrangeOwnContents(int tab, int page)
{
    setShown(mRewardContents, tab >= kRewardTab);
    // On opening, the page is a grade's number, and 0 stands for grade 1. In turnTo() it is a
    // position among the entries instead.
    if (tab >= kRewardTab)
        arrangeRewardContents(VeskLeagueScene::getLeagueXmlNode(page == 0 ? 1 : page));
}

void VeskLeagueHelpPopup::turnTo(int tab, int page)
{
    if (tab < kRewardTab)
        arrangeHelpContents(tab, page);
    else
        arrangeRewardContents(childAt(VeskLeagueScene::grades(), "league_data", page));
}

void VeskLeagueHelpPopup::arrangeRewardContents(const pugi::xml_node& entry)
{
    if (!entry)
        return;
    setImage(mGradeImg, Terms::getLeagueIconPath(numberOf(entry, "grade")));
    setText(mGradeName, entry.child_value("name"));
    setText(mElementNum, replaceString(term("league_reward_star"), "{{num}}", entry.child_value("reward_element")));
    showBands(entry);

    // The place is the number of entries below this one, so the lowest grade has place 0.
    int place = 0;
    for (pugi::xml_node lower = entry; (lower = lower.previous_sibling("league_data"));)
        ++place;
    showPlace(kRewardTab, place, countChildren(entry.parent(), "league_data"));
}

void VeskLeagueHelpPopup::showBands(const pugi::xml_node& entry)
{
    size_t row = 0;
    const auto addRow = [&](const std::string& band, const std::string& amount, const std::string& line) {
        setText(mRewardRanking[row], band);
        setText(mRewardNum[row], amount);
        setText(mRewardItem[row++], line);
    };
    for (const auto& [field, text, move] : kBands)
        if (entry.child(field))
            addRow(term(text), std::string("X ") + entry.child_value(field), moveLine(entry, move));
    // Rows left from a grade with more bands must be emptied. A sixth band in kBands would need a
    // larger kRows, since addRow doesn't check the index.
    while (row < kRows)
        addRow("", "", "");
}
