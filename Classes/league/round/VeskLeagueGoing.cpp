/*
 * Runs the page of a round in progress: the group's ranking, the player's own standing, and the
 * ways to attacks, records, winners and the reward. Filling sorts the stored players by rank
 * first, and the header, rows and zone dividers then rely on that order. Rows and buttons send
 * requests whose replies open the popups. Entering the page also claims an unpaid reward, and its
 * result popup leads to the reward popup.
 */
#include "league/round/VeskLeagueGoing.h"

#include "bases/Fill.h"
#include "bases/Lists.h"
#include "core/Format.h"
#include "core/LostAnswer.h"
#include "core/OwnEmpire.h"
#include "core/Popups.h"
#include "core/Requests.h"
#include "core/StoreWriting.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "league/VeskLeagueScene.h"
#include "league/battles/VeskLeagueFormationPopup.h"
#include "league/battles/VeskLeagueRecordPopup.h"
#include "league/round/VeskLeagueChampionPopup.h"
#include "league/round/VeskLeaguePlayerOne.h"
#include "league/round/VeskLeagueResultPopup.h"

namespace
{
constexpr const char* kPlayers = "C06006.lg_info.player";
constexpr float kBackgroundDrift = 0.05f;
constexpr int kLeftZoneTag = 0, kRightZoneTag = 2;

/// Nobody rises from the highest grade, or falls from the lowest.
bool isPossible(LeagueMove move)
{
    // kStays falls into the second case too, which makes no difference to makeRow, as it ends up
    // with kStays either way.
    const int last = move == kPromoted ? VeskLeagueScene::getMaxGrade() : VeskLeagueScene::getMinGrade();
    return LeagueState().grade != last;
}

/// Takes the same room whatever its layout is, in the middle of the rows' height.
Node* makeDivider(const char* layout, LeagueMove left, LeagueMove right, float height)
{
    constexpr float kWidth = 70;
    // If the layout can't be read, the empty room still keeps its gap in the strip.
    auto* room = create<Node>();
    room->setContentSize({kWidth, height});
    if (Node* divider = readLayout(layout)) {
        setText(divider->childByTag<Label>(kLeftZoneTag), moveText(left));
        setText(divider->childByTag<Label>(kRightZoneTag), moveText(right));
        divider->setPosition(kWidth / 2, (height - divider->contentSize().height) / 2);
        room->addChild(divider);
    }
    return room;
}

/// Null where the next place lies in the same zone.
Node* dividerAfter(int place, int count, float height)
{
    const LeagueMove here = zoneOf(place, count), next = zoneOf(place + 1, count);
    // Where promotion borders directly on relegation, the upward divider wins. In the highest
    // grade that test fails, and the second one can still mark the relegation border.
    if (here == kPromoted && next != kPromoted && isPossible(kPromoted))
        return makeDivider("ccb/VeskLeagueGoingDividerUp", kPromoted, kStays, height);
    if (here != kRelegated && next == kRelegated && isPossible(kRelegated))
        return makeDivider("ccb/VeskLeagueGoingDividerDown", kStays, kRelegated, height);
    return nullptr;
}

void placeBehind(Node* label, const Node* before)
{
    constexpr float kGap = 10;
    // Takes the position of before as its left edge: at 20 with a width of 100, the label goes to
    // 130.
    setX(label, before->position().x + before->contentSize().width + kGap);
}

std::string outOf(int64_t part, int64_t whole)
{
    return filledInOrder("%d/%d", {part, whole});
}
} // namespace

void VeskLeagueGoing::bind(Binder& layout)
{
    LeaguePage::bind(layout);
    BIND(layout, mLeagueGrade, mSeasonInfo, mRoundInfo, mGroupInfo, mTimeInfo, mRankingLabel, mRankingVal, mPointLabel,
         mPointVal, mAttackNode, mAttackVal, mWinnerButton, mRoundEndNode, mScrollView, mBg);
    layout.button("onMyRecordButtonClicked", this, &VeskLeagueGoing::onMyRecordButtonClicked);
    layout.button("onWinnerButtonClicked", this, &VeskLeagueGoing::onWinnerButtonClicked);
}

void VeskLeagueGoing::onEnter()
{
    LeaguePage::onEnter();
    requestLeagueReward();
}

void VeskLeagueGoing::fill()
{
    // Must come first, because the steps below use mOwnIndex and take a player's position in the
    // list as the place.
    sortPlayerList();
    updateStaticData();
    updateData();
    mScrollView->setOnScroll({this, &VeskLeagueGoing::onUpdateScene});
    makeLeaguePlayerList();
    startCountdown();
}

void VeskLeagueGoing::sortPlayerList()
{
    // Sorts the list in the store itself, so later reads see the same order. The own index is
    // looked up afterwards, since sorting moves entries.
    sortStoredList(kPlayers, Sort::Ascending, [](const JsonView& player) { return player("rank").integer(); });
    const JsonView players = store(kPlayers);
    for (int i = players.size() - 1; i >= 0; --i)
        if (players.at(i)("id").id() == ownEmpireId())
            mOwnIndex = i;
}

JsonView VeskLeagueGoing::ownEntry() const
{
    return store(kPlayers).at(mOwnIndex);
}

void VeskLeagueGoing::updateStaticData()
{
    const LeagueState league;
    mLeagueGrade->showOwnGrade();
    mSeasonInfo->setText(seasonText(league.season));
    mRoundInfo->setText(roundText(league.round));
    mGroupInfo->setText(groupText(store("C06006.lg_info.id").id()));
    // The texts must be set before this, as their widths decide the positions, and the round must
    // be placed before the group that follows it.
    placeBehind(mRoundInfo, mSeasonInfo);
    placeBehind(mGroupInfo, mRoundInfo);
}

void VeskLeagueGoing::updateData()
{
    const JsonView own = ownEntry();
    const int count = store(kPlayers).size();
    mRankingLabel->setText(term(rewardPeriod ? "league_last_rank" : "league_my_rank"));
    mRankingVal->setText(outOf(own("rank").integer(), count));
    mPointLabel->setText(term(rewardPeriod ? "league_last_star" : "league_my_star"));
    // One battle's full stars against each other member: a group of 8 can bring 7 times kStars. An
    // empty group gives 0, not a negative number.
    mPointVal->setText(outOf(own("star").integer(), std::max(count - 1, 0) * VeskLeagueStar::kStars));
    mAttackVal->setText(outOf(own("att").integer(), store("C06006.lg_info.att").integer()));
    mAttackNode->setVisible(!rewardPeriod);
    mRoundEndNode->setVisible(rewardPeriod);
    setOffered(mWinnerButton, rewardPeriod);
}

void VeskLeagueGoing::refreshRemainTime(int seconds)
{
    // Once the seconds turn negative, even the reward period uses the ordinary caption.
    const char* caption = rewardPeriod && seconds >= 0 ? "time_league_end" : "time_league_left";
    mTimeInfo->setText(term(caption) + " " + waitText(seconds));
}

// --- The group ---

void VeskLeagueGoing::makeLeaguePlayerList()
{
    const JsonView players = store(kPlayers);
    std::vector<Node*> cells;
    for (int place = 1; const JsonView player : players) {
        Node* row = makeRow(player, place, players.size());
        if (!row)
            break;
        cells.push_back(row);
        // Between places of one zone the divider is null and is pushed all the same, so placeStrip
        // has to accept null cells. The place moves on only after both calls have used it.
        cells.push_back(dividerAfter(place++, players.size(), row->contentSize().height));
    }
    placeStrip(mScrollView, cells, {.gap = 10, .after = 10});
}

Node* VeskLeagueGoing::makeRow(const JsonView& player, int place, int count)
{
    auto* row = readLayout<VeskLeaguePlayerOne>("ccb/VeskLeaguePlayerOne", this);
    if (!row)
        return nullptr;
    row->owner = this;
    row->setData(player.json(), store("C06006.lg_info.att").integer());
    // The own entry decides here, not the row's player: with no attack left, the whole list is
    // barred.
    if (rewardPeriod || ownEntry()("att").integer() <= 0)
        row->forbidAttack();
    if (const LeagueState league; league.roundsAreOver()) {
        const LeagueMove zone = zoneOf(place, count);
        // In the highest grade a promoted place is shown as staying, and in the lowest a relegated
        // one.
        row->setEndStatus(isPossible(zone) ? zone : kStays);
        if (place == 1)
            row->addWinnerTrophy(league.grade);
    }
    return row;
}

void VeskLeagueGoing::onUpdateScene(ScrollView* list)
{
    // The background gets a twentieth of the list's offset: -400 gives -20.
    letDrift(mBg, kBackgroundDrift * list->offset().x);
}

// --- Requests ---

void VeskLeagueGoing::onButtonAttackClicked(const Json::Value& player)
{
    const auto formationArrived = [this, player] {
        if (auto* popup = VeskLeagueScene::showLeagueFormationPopup(this, false, raceOf(player)))
            popup->setTargetPlayerJson(player);
    };
    VeskLeagueScene::requestFormation(JsonView(player)("id").id(), {this, formationArrived});
}

// The empire comes separately because the records differ: a group player has it under "id", a
// champion under "empire_id".
void VeskLeagueGoing::onButtonRecordClicked(int64_t empire, const Json::Value& player)
{
    popups().closePopup(tags::VeskLeagueChampionPopup);
    const auto recordsArrived = [this, empire, player] { showLeagueRecordPopup(empire, player); };
    // The popup opens on its attacks tab, so the stored records must be attacks.
    VeskLeagueRecordPopup::requestRecords(empire, VeskLeagueRecordPopup::kAttacks, {this, recordsArrived});
}

void VeskLeagueGoing::onMyRecordButtonClicked()
{
    onButtonRecordClicked(ownEmpireId(), ownEntry().json());
}

void VeskLeagueGoing::onWinnerButtonClicked()
{
    ask("A06009", "/_content/league_winner_view.php", {}, {this, &VeskLeagueGoing::showLeagueChampionPopup});
}

void VeskLeagueGoing::requestLeagueReward()
{
    // Reads the store at each call, so it serves both to prevent a second claim and to tell, after
    // a lost answer, whether the reward was paid.
    const auto isPaid = [] { return store("league.league_reward").flag(); };
    const LeagueState league;
    if (league.status == LeagueState::kRewards && league.takesPart() && !isPaid())
        order("A06010", "/_content/league_reward.php", {},
              {.ifLost = tellIfDone(this, requestStatus, isPaid, [this] { showPaidReward(); }),
               .done = {this, &VeskLeagueGoing::showLeagueResultPopup}});
}

/// The answer was lost, but all that it tells follows from the group and the league's file.
void VeskLeagueGoing::showPaidReward()
{
    const int rank = ownEntry()("rank").integer(), stars = ownEntry()("star").integer();
    const int count = std::max(store(kPlayers).size(), 1);
    // First place has band 1; the others fall into quarters, by integer division. In a group of 8,
    // rank 2 gives 3 + 7 / 8 = 3, ranks 3 and 4 give 4, and rank 8 gives 3 + 31 / 8 = 6.
    // Subtracting 1 keeps the last rank of a quarter inside it.
    const int band = rank == 1 ? 1 : 3 + (4 * rank - 1) / count;
    const pugi::xml_node grade = VeskLeagueScene::getLeagueXmlNode(LeagueState().grade);
    // Must be kept before the popup opens, as showLeagueResultPopup builds its own RoundResult
    // instead of being handed this one.
    RoundResult{.rank = rank,
                .band = band,
                .stars = stars,
                .points = numberOf(grade, format("reward_point%d", band).c_str()),
                .elements = int64_t{stars} * numberOf(grade, "reward_element"),
                .move = zoneOf(rank, count)}
        .keep();
    showLeagueResultPopup();
}

// --- Popups ---

void VeskLeagueGoing::showLeagueRecordPopup(int64_t empire, const Json::Value& player)
{
    if (auto* popup = readLayout<VeskLeagueRecordPopup>("ccb/VeskLeagueRecordPopup", this)) {
        // Sets the empire that the tabs will ask for, so it comes before the popup is added.
        popup->setPlayerJson(empire, player);
        popups().addModalPopup(popup);
    }
}

void VeskLeagueGoing::showLeagueResultPopup()
{
    const LeagueMove move = RoundResult().possibleMove();
    const std::string ending = move == kPromoted ? "Up" : move == kRelegated ? "Down" : "";
    if (auto* popup = readLayout<VeskLeagueResultPopup>("ccb/VeskLeagueResultPopup" + ending, this)) {
        // After a battle the scene builds a new page meanwhile; the reward must be shown all the same.
        popup->setButton0KCallback(Callback<>(this, &VeskLeagueGoing::showLeagueRewardPopup).holding());
        popups().addModalPopup(popup);
    }
}

void VeskLeagueGoing::showLeagueRewardPopup()
{
    if (auto* popup = readLayout<Popup>("ccb/VeskLeagueRewardPopup", this))
        popups().addModalPopup(popup);
}

void VeskLeagueGoing::showLeagueChampionPopup()
{
    if (auto* popup = readLayout<VeskLeagueChampionPopup>("ccb/VeskLeagueChampionPopup", this)) {
        // Set before the popup is added, since its cards copy the callback when they are made.
        popup->onRecord = {this, &VeskLeagueGoing::onButtonRecordClicked};
        popups().addModalPopup(popup);
    }
}
