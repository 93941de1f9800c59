/*
 * Keeps a board's pictures under names made from the row numbers and fetches the missing ones one
 * at a time. fetch() ends the run before it, starts over the rows whose address differs, and then
 * enters a chain in which each finished download leads to the next row through fetchFrom.
 */
#include "announcement/BoardPictures.h"

#include "core/Format.h"
#include "core/Pictures.h"

std::string BoardPictures::nameOf(size_t row) const
{
    return filledInOrder(mNames, {row});
}

bool BoardPictures::hasNews(const std::vector<BoardRow>& rows) const
{
    for (size_t row = 0; row < rows.size(); ++row)
        if (!rows[row].imageUrl.empty() && !pictures::isFrom(nameOf(row), rows[row].imageUrl))
            return true;
    return false;
}

std::string BoardPictures::pathOf(size_t row) const
{
    return pictures::isKept(nameOf(row)) ? pictures::pathOf(nameOf(row)) : "";
}

void BoardPictures::fetch(const std::vector<BoardRow>& rows, const Callback<size_t>& arrived)
{
    stop();
    mRows = rows;
    mArrived = arrived;
    const bool allAnew = mTogether && hasNews(rows);
    for (size_t row = 0; row < rows.size(); ++row)
        if (allAnew || !pictures::isFrom(nameOf(row), rows[row].imageUrl))
            pictures::startOver(nameOf(row), rows[row].imageUrl);
    fetchFrom(0);
}

void BoardPictures::fetchFrom(size_t row)
{
    // Rows without a picture, and those whose picture is kept already, are passed over without a
    // call to mArrived.
    while (row < mRows.size() && (mRows[row].imageUrl.empty() || !pathOf(row).empty()))
        ++row;
    if (row == mRows.size())
        return;
    // The lambda holds the run's number by value. After stop() or a new fetch() it no longer
    // matches, so a late answer neither tells its row nor carries the old chain on.
    const auto done = [this, row, run = mRun](bool kept) {
        if (run != mRun)
            return;
        if (kept)
            mArrived(row);
        // Also after a failure, so that one bad address doesn't keep the later pictures away.
        fetchFrom(row + 1);
    };
    pictures::keep(nameOf(row), mRows[row].imageUrl, {this, done});
}
