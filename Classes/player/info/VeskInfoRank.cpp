/*
 * Builds the ranking page: the places in the reply become entries, the entries become rows, and
 * the player's own row is added below when the list doesn't reach it. Listed places and the
 * player's entry draw on different parts of the store but share rowOf. Both give their figures in
 * the order points, wins, which the row's labels rely on.
 */
#include "player/info/VeskInfoRank.h"

#include "bases/Lists.h"
#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "core/Server.h"
#include "core/StatusRecord.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "player/info/VeskInfoRankOne.h"

namespace
{
constexpr int kUnranked = 0;

std::string winsText(const JsonView& wins)
{
    return std::to_string(wins.integer()) + " " + term("win");
}

RankingEntry listedEntry(const JsonView& place, int ownRank)
{
    // An empty place still takes up a row of dashes. Its race stays 0, so rowOf sets no race
    // picture for it.
    if (place.empty())
        return {.rank = "-", .name = "-", .level = "-", .figures = {"-", "-"}};
    // The player's own place is recognised by its rank, so the row needn't compare names.
    return {.rank = std::to_string(place("R").integer()),
            .name = place("N").text(),
            .level = term("mini_lv") + std::to_string(place("L").integer()),
            .figures = {number_format(place("A").text()), winsText(place("W"))},
            .title = place("T").integer(),
            .race = place("P").integer(),
            .own = place("R").integer() == ownRank};
}

RankingEntry ownEntry(int rank)
{
    const JsonView user = store("info.user");
    return {.rank = rank == kUnranked ? "1000+" : std::to_string(rank),
            .name = ownEmpireName(),
            .level = format("Lv %d", ownLevel()),
            .figures = {number_format(user("planet_point").number()), winsText(store("C01400.data.record.a_win"))},
            .title = user("title").integer(),
            .race = user("r_id").integer(),
            .own = true};
}

Node* rowOf(const RankingEntry& entry)
{
    auto* row = readLayout<VeskInfoRankOne>("ccb/VeskInfoRankOne");
    if (!row)
        return nullptr;
    row->show(entry);
    if (entry.race != 0)
        row->setRace(entry.race);
    return row;
}
} // namespace

void VeskInfoRank::bind(Binder& layout)
{
    BIND(layout, mScroll);
    BIND_OPTIONAL(layout, mButtonLeaderboard);
}

void VeskInfoRank::fill()
{
    setShown(mButtonLeaderboard, false);
    requestRankInfo();
}

void VeskInfoRank::requestRankInfo()
{
    ask("A07600", "/_content/rank_list.php", {{"", ""}}, {this, &VeskInfoRank::createList});
}

void VeskInfoRank::createList()
{
    const int ownRank = store(kOwnRank).integer();
    std::vector<Node*> rows;
    for (const JsonView place : store("C07600.rank_list"))
        rows.push_back(rowOf(listedEntry(place, ownRank)));
    // This counts on the list running from rank 1 without gaps: with 100 rows, rank 100 is already
    // there, while 101 is added below. Rank 0 means unranked and is added too, shown as "1000+".
    if (ownRank == kUnranked || std::ssize(rows) < ownRank)
        rows.push_back(rowOf(ownEntry(ownRank)));
    placeRows(mScroll, rows, {.gap = 3});
}
