/*
 * Shows one empire's recorded battles from the stored reply "C06007", with a header of totals, and
 * opens replays from them. An opener requests the records first, then names the empire through
 * setPlayerJson, so that filling the popup can read the store at once. A tab click asks for the
 * other list and redraws when it arrives. A row's replay button leads through send_A06015 to
 * goLeagueReplay, which leaves the stars in the store for the result popup and pushes the battle
 * scene.
 */
#include "league/battles/VeskLeagueRecordPopup.h"

#include "bases/Lists.h"
#include "bases/Tabs.h"
#include "core/OwnEmpire.h"
#include "core/StoreWriting.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "league/battles/VeskLeagueRecordOne.h"
#include "warprocess/BattleRecord.h"
#include "warprocess/VeskWarProcessScene.h"

#include <map>

namespace
{
// The first index is the Tab value, so the rows must keep the order of that enum; the second is
// the label's number.
constexpr const char* kCaptions[2][3] = {{"league_attack_used", "league_star_acquired", "league_attack_average"},
                                         {"league_attacked_count", "league_star_allowed", "league_defense_average"}};

/// Only the best battle against each opponent counts.
struct BestStars {
    int64_t sum = 0;
    float average = 0;

    explicit BestStars(const JsonView& records)
    {
        std::map<int64_t, int> best;
        for (const JsonView record : records) {
            const int stars = record("cur_star").integer();
            // An opponent already known keeps its entry, and emplace returns that one. Battles
            // with 1 and 3 stars against one opponent and 2 against another give a sum of 5 and an
            // average of 2.5. Without records both stay 0, and nothing is divided by zero.
            int& known = best.emplace(record("empire_id").id(), stars).first->second;
            known = std::max(known, stars);
        }
        for (const auto& [opponent, stars] : best)
            sum += stars;
        if (!best.empty())
            average = static_cast<float>(sum) / static_cast<float>(best.size());
    }
};
} // namespace

void VeskLeagueRecordPopup::bind(Binder& layout)
{
    mSigns.bind(layout, EmpireSigns::kBig);
    BIND(layout, mTabFirst, mTabSecond, mScrollView, mName);
    layout.members("mLabel%d", mLabel);
    layout.members("mValue%d", mValue);
    BIND(layout, mFrame, mNoRecords);
    layout.button("onCloseButtonClicked", this, &VeskLeagueRecordPopup::close);
    layout.button("onTabFirstClicked", this, &VeskLeagueRecordPopup::onTabFirstClicked);
    layout.button("onTabSecondClicked", this, &VeskLeagueRecordPopup::onTabSecondClicked);
}

void VeskLeagueRecordPopup::setPlayerJson(int64_t empire, const Json::Value& player)
{
    mTargetId = empire;
    // For the own empire mPlayer stays null. The result popup takes an empty league owner as the
    // sign to show the player's own race, name and level.
    if (empire != ownEmpireId() && player.isObject()) {
        mPlayer = player;
        mPlayer["race"] = raceOf(player);
    }
    mSigns.show(player);
    setFittedText(mName, nameAndLevelOf(player));
    if (empire == ownEmpireId())
        mFrame->setColor({255, 255, 255});
}

void VeskLeagueRecordPopup::updateData()
{
    chooseTab({mTabFirst, mTabSecond}, mTab);
    makeRecordList();
    updateHeader();
}

void VeskLeagueRecordPopup::makeRecordList()
{
    std::vector<Node*> rows;
    for (const JsonView record : store("C06007.record_list")) {
        if (auto* row = readLayout<VeskLeagueRecordOne>("ccb/VeskLeagueRecordOne", this)) {
            row->setJsonData(mTab == kDefences, record.json());
            row->onReplay = {this, &VeskLeagueRecordPopup::send_A06015};
            rows.push_back(row);
        }
    }
    std::ranges::reverse(rows); // the latest on top
    placeRows(mScrollView, rows);
    setShown(mNoRecords, rows.empty());
}

void VeskLeagueRecordPopup::updateHeader()
{
    for (size_t i = 0; i < mLabel.size(); ++i)
        setText(mLabel[i], term(kCaptions[mTab][i]));
    const JsonView records = store("C06007.record_list");
    const BestStars stars(records);
    // Counts repeated battles against one opponent too, unlike the two values below.
    setText(mValue[0], std::to_string(records.size()));
    setText(mValue[1], std::to_string(stars.sum));
    setText(mValue[2], format("%.2f", stars.average));
}

void VeskLeagueRecordPopup::requestRecords(int64_t empire, Tab tab, const ReplyHandler& next)
{
    ask("A06007", "/_content/league_record_view.php", {{"tid", empire}, {"mode", static_cast<int>(tab)}}, next);
}

void VeskLeagueRecordPopup::send_A06007(Tab tab)
{
    const auto arrived = [this, tab] {
        // The tab changes with the arrival of its records, not with the click, so the list, the
        // captions and the side of a replay keep matching what is stored.
        mTab = tab;
        updateData();
    };
    requestRecords(mTargetId, tab, {this, arrived});
}

void VeskLeagueRecordPopup::send_A06015(const Json::Value& record)
{
    // The record is captured by value, because the reference belongs to a row and the reply comes
    // later.
    ask("A06015", "/_content/view_replay.php", {{"lid", store("league.id").id()}, {"rid", JsonView(record)("id").id()}},
        {this, [this, record] { goLeagueReplay(record); }});
}

void VeskLeagueRecordPopup::goLeagueReplay(const Json::Value& record)
{
    putStore("C07100", store("C06015").json());
    // VeskLeagueWarResultPopup reads both star counts back when the replay ends.
    putStore(kStarsBefore, JsonView(record)("prev_star").integer());
    putStore(kStarsWon, JsonView(record)("cur_star").integer());
    const WarReplay replay{.league = record, .leagueOwner = mPlayer, .defenceReplay = mTab == kDefences};
    backKeyPressed();
    director().push(create<VeskWarProcessScene>(kWarLeagueReplay, replay));
}
