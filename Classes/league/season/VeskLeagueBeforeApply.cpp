/*
 * Draws the chart of league grades, marks the player's own and takes the application for the
 * round. fill builds the chart first, which also stores the marked grade's price for the join
 * dialog, then sets the button and tip and starts the countdown. An application runs from the
 * dialog through send_A06003 and an announcement to send_A06005, which fetches the formation
 * before the scene moves on.
 */
#include "league/season/VeskLeagueBeforeApply.h"

#include "bases/Fill.h"
#include "bases/Lists.h"
#include "core/Dialogs.h"
#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "core/Server.h"
#include "core/SharedPopups.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Settings.h"
#include "kv/KvUICore.h"
#include "league/LeagueState.h"
#include "league/VeskLeagueGradeOne.h"
#include "league/VeskLeagueScene.h"
#include "popups/VeskActionPopup.h"

namespace
{
constexpr int kAppliedAction = 110;
constexpr float kChartMargin = 20, kHelpGap = 10, kScrollSeconds = 1;
constexpr float kTextLeft = 110, kTextDrift = 0.1f, kBackgroundDrift = 0.3f;

// The gate of the button and the choice of the marked grade both ask this, so an offer from the
// server counts just while the player can still take it up.
bool mayApply(const LeagueState& league)
{
    return league.status == LeagueState::kApplications && league.isOpenToPlayer() && !league.isEntered();
}

/// The grade that the server offers; without an offer, the one for the player's level.
bool isOwnGrade(const pugi::xml_node& entry)
{
    // An offer of 1 or more decides alone. With 0 the player's level must lie in the entry's
    // range, with both ends included.
    const int offered = mayApply(LeagueState()) ? offeredGrade() : 0;
    if (offered >= 1)
        return numberOf(entry, "grade") == offered;
    const int level = ownLevel();
    return level >= numberOf(entry, "level_min") && level <= numberOf(entry, "level_max");
}
} // namespace

void VeskLeagueBeforeApply::bind(Binder& layout)
{
    LeaguePage::bind(layout);
    BIND(layout, mTitle, mDesc, mTime, mTip, mScrollView, mApplyButton, mBg, mHelpButtonContainer);
    layout.button("onApplyButtonClicked", this, &VeskLeagueBeforeApply::onApplyButtonClicked);
}

void VeskLeagueBeforeApply::fill()
{
    updateStaticData();
    mScrollView->setOnScroll({this, &VeskLeagueBeforeApply::onUpdateScene});
    makeChart();
    // Called once by hand, so that background, title and description have their places before the
    // player scrolls.
    onUpdateScene(mScrollView);
    updateGate();
    startCountdown();
}

void VeskLeagueBeforeApply::updateStaticData()
{
    const LeagueState league;
    mTitle->setText(seasonText(league.season) + "-" + roundText(league.round));
    // The button stands right of the title, so the text has to be set before its width is read.
    setX(mHelpButtonContainer, mTitle->contentSize().width + kHelpGap);
}

void VeskLeagueBeforeApply::makeChart()
{
    std::vector<Node*> columns;
    VeskLeagueGradeOne* marked = nullptr;
    // Starting with the colour of grade 1 keeps a divider away from the first column when that
    // column has this grade.
    int colour = KvUICore::getLeagueGroupColorCode(1);
    for (const pugi::xml_node entry : VeskLeagueScene::grades().children("league_data")) {
        auto* column = readLayout<VeskLeagueGradeOne>("ccb/VeskLeagueGradeOne", this);
        // If the layout can't be read the loop ends, and the columns made so far are still placed.
        if (!column)
            break;
        const int grade = column->setXmlNode(entry);
        // The column isn't in the list yet, so the list's size is its own index: with a width of
        // 200 the third column starts at 20 + 2 * 200 = 420.
        column->enableGradeChartView(kChartMargin + static_cast<float>(columns.size()) * column->contentSize().width);
        columns.push_back(column);
        column->setCheck(false);
        // The exchange stores this column's colour and returns the one before it. For colours 1,
        // 1, 2 the third column alone gets a divider.
        if (const int own = KvUICore::getLeagueGroupColorCode(grade); own != std::exchange(colour, own))
            column->showDivView();
        // If more than one entry fits, the last one gets both the mark and the price. If none
        // fits, nothing is marked and mEntryCost keeps its value, 0 at first.
        if (isOwnGrade(entry)) {
            marked = column;
            mEntryCost = numberOf(entry, "gold");
        }
    }
    // The strip is placed before scrolling, since the scroll goes to the marked column's position.
    placeStrip(mScrollView, columns, {.gap = 0, .before = kChartMargin, .after = kChartMargin});
    if (marked) {
        moveGradeToScreen(marked);
        marked->setCheck(true);
    }
}

void VeskLeagueBeforeApply::moveGradeToScreen(const Node* grade)
{
    scrollToCell(mScrollView, grade, kChartMargin, kScrollSeconds);
}

void VeskLeagueBeforeApply::onUpdateScene(ScrollView* chart)
{
    // The layers move by different shares of the scroll, which gives depth. At an offset of -200
    // the texts stand at 110 - 20 = 90, and the background is given a drift of -60.
    const float moved = chart->offset().x;
    letDrift(mBg, kBackgroundDrift * moved);
    setX(mTitle->parent(), kTextLeft + kTextDrift * moved);
    setX(mDesc, kTextLeft + kTextDrift * moved);
}

void VeskLeagueBeforeApply::updateGate()
{
    const LeagueState league;
    const bool open = league.isOpenToPlayer();
    mTime->setVisible(open);
    mApplyButton->setVisible(open);
    // Button and tip are opposites: the tip shows exactly when the player can't apply. A player
    // the league isn't open to sees neither time nor button.
    mApplyButton->setEnabled(mayApply(league));
    mTip->setVisible(!mayApply(league));
    mTip->setText(term(!open                                   ? "msg_league_limit"
                       : league.status == LeagueState::kRounds ? "msg_league_progress"
                                                               : "msg_league_end"));
}

void VeskLeagueBeforeApply::refreshRemainTime(int seconds)
{
    // A negative time gets the caption for applications whatever the status is; otherwise the
    // status chooses it.
    const int status = seconds < 0 ? LeagueState::kApplications : LeagueState().status;
    const char* caption = status == LeagueState::kApplications ? "time_league_ready"
                          : status == LeagueState::kRounds     ? "time_league_progress"
                                                               : "time_league_end";
    mTime->setText(term(caption) + " " + waitText(seconds));
}

// --- Applying ---

void VeskLeagueBeforeApply::onApplyButtonClicked()
{
    // No order is sent until the dialog is confirmed. The price is the one makeChart stored for
    // the marked grade.
    commonPopup2({.body = term("desc_league_join"),
                  .button0 = term("button_league_join"),
                  .title = term("popup_league_join"),
                  .costText = term("cost_league_join"),
                  .costs = {goldCost(mEntryCost)},
                  .onButton0 = {this, &VeskLeagueBeforeApply::send_A06003}});
}

void VeskLeagueBeforeApply::send_A06003()
{
    // Written before the order goes out, so it stays 0 even if the order fails.
    settings().setNumber(VeskLeagueScene::assignNoticeKey(), 0);
    // When the answer is lost the application may still have been entered, so the scene checks the
    // league again instead of assuming either outcome.
    const auto check = [this] {
        if (auto* scene = sceneAs<VeskLeagueScene>())
            scene->checkLeague();
    };
    const auto applied = [this] {
        announce({.kind = kAppliedAction, .onOk = {this, &VeskLeagueBeforeApply::send_A06005}});
    };
    order("A06003", "/_content/league_entry.php", {}, {.ifLost = {this, check}, .done = {this, applied}});
}

void VeskLeagueBeforeApply::send_A06005()
{
    // The answer may come when another scene is showing; then the cast gives null and nothing
    // happens. The status is read on arrival, not when the request was sent.
    const auto arrived = [this] {
        auto* scene = sceneAs<VeskLeagueScene>();
        if (scene && LeagueState().status == LeagueState::kRounds) // it has begun while the player was reading
            scene->checkLeague();
        else if (scene)
            scene->showSeason(VeskLeagueScene::kAfterApply);
    };
    VeskLeagueScene::requestFormation(ownEmpireId(), {this, arrived});
}
