/*
 * Opens each list twice, once with the server's usual reply and once with an empty one, and
 * expects the note about missing entries only in the second case. The usual reply is tried as well
 * because a note that is always shown would otherwise pass.
 */
#include "tests/support/Fork.h"
#include "tests/support/Game.h"

using EmptyListsTest = GameTest;

TEST_F(EmptyListsTest, AListWithoutEntriesSaysSo)
{
    const struct {
        const char *way, *request, *note;
    } lists[] = {
        {"VeskFriendPopupGameRequestAdd", "A16043", "mNoAddGroup"},
        {"VeskFriendPopupReferral", "A16051", "mNoReferralMsg"},
        {"VeskInfoDefense", "A10100", "mNoReports"},
        {"VeskLeagueChampionPopup", "A06009", "mNoWinners"},
        {"VeskLeagueHOFDetailPopup", "A06014", "mNobody"},
        {"VeskLeagueRecordPopup", "A06007", "mNoRecords"},
        {"VeskVSEventRanking", "A02322", "mNoRanking"},
        {"VeskWarRankingTabPopup", "A07030", "mNobody"},
        {"VeskWarRecentResultPopup", "A07010", "mNoRounds"},
    };
    enterHub();
    for (const auto& list : lists)
        for (const bool isEmpty : {false, true}) {
            // The hub is entered once; each try runs in a copy, so its reply and its open window
            // don't reach the next.
            const std::string seen = inACopy([&] {
                if (isEmpty)
                    server.reply(list.request, {});
                open(list.way);
                return shown(list.note) ? "a note" : "a list";
            });
            EXPECT_EQ(seen, isEmpty ? "a note" : "a list") << list.way;
        }
}
