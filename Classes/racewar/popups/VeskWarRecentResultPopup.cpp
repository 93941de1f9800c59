/*
 * Shows the recent rounds in parallel columns, where one index means the same round in each.
 * fill() writes what stays fixed and then sets a watch on the server's time, through which
 * showAges() rewrites only the ages.
 */
#include "racewar/popups/VeskWarRecentResultPopup.h"

#include "core/Format.h"

using namespace racewar;

void VeskWarRecentResultPopup::bind(Binder& layout)
{
    PopupOrTab::bind(layout);
    layout.members("mContentNode%d", mRows, 1);
    layout.members("mContentWarRound%d", mRound, 1);
    layout.members("mContentWarTime%d", mTime, 1);
    layout.members("mContentWarPlace%d", mPlace, 1);
    layout.members("mContentWarWinner%d", mWinner, 1);
    layout.members("mContentWarPoint%d", mFirstPoints, 1);
    layout.members("mContentWarPoint%dR", mSecondPoints, 1);
    BIND(layout, mNoRounds);
}

void VeskWarRecentResultPopup::fill()
{
    const std::vector<Round> rounds = recentRounds();
    setShown(mNoRounds, rounds.empty());
    for (size_t row = 0; row < mRows.size(); ++row) {
        setShown(mRows[row], row < rounds.size());
        // With three rounds, rows 3 and 4 are hidden and their labels left alone.
        if (row >= rounds.size())
            continue;
        const Round& round = rounds[row];
        setText(mRound[row], number_format(round.id));
        // A round without a region keeps the text that the place label already has.
        if (round.region)
            setText(mPlace[row], regionName(round.region));
        setText(mWinner[row], raceName(round.winner()));
        mWinner[row]->setColor(raceColor(round.winner()));
        setText(mFirstPoints[row], number_format(round.points[0]));
        setText(mSecondPoints[row], number_format(round.points[1]));
    }
    mClock.watch(kServerTime, {this, &VeskWarRecentResultPopup::showAges});
}

void VeskWarRecentResultPopup::showAges(int)
{
    // Relies on recentRounds() giving no more rounds than mTime has labels, and in the same order
    // as in fill().
    for (size_t row = 0; const Round& round : recentRounds())
        setText(mTime[row++], round.timeAgo());
}
