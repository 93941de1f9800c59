#include "announcement/BoardPictures.h"

#include "core/Format.h"
#include "core/Pictures.h"
#include "core/Waiting.h"

std::string BoardPictures::nameOf(size_t row) const
{
    return filledInOrder(mNames, {row});
}

bool BoardPictures::areKept(const std::vector<BoardRow>& rows) const
{
    for (size_t row = 0; row < rows.size(); ++row)
        if (!rows[row].imageUrl.empty() && !pictures::isKept(nameOf(row), rows[row].imageUrl))
            return false;
    return true;
}

std::string BoardPictures::pathOf(size_t row) const
{
    return row < mHasPicture.size() && mHasPicture[row] ? pictures::pathOf(nameOf(row)) : "";
}

void BoardPictures::fetch(const std::vector<BoardRow>& rows, bool all, const Callback<>& complete)
{
    stop();
    mAddresses.clear();
    for (const BoardRow& row : rows)
        mAddresses.push_back(row.imageUrl);
    mHasPicture.clear();
    mFetchesAll = all;
    mComplete = complete;
    mFetching = true;
    waiting().showLoadingBar();
    fetchNext();
}

void BoardPictures::stop()
{
    if (std::exchange(mFetching, false))
        waiting().hideLoadingBar();
    ++mRun;
}

void BoardPictures::fetchNext()
{
    for (size_t row = mHasPicture.size(); row < mAddresses.size(); ++row) {
        const std::string& address = mAddresses[row];
        if (!address.empty() && (mFetchesAll || !pictures::isKept(nameOf(row), address))) {
            waiting().setLoadingBarPercent(100.0f * static_cast<float>(row) / static_cast<float>(mAddresses.size()));
            const auto arrived = [this, run = mRun](bool kept) { take(run, kept); };
            return pictures::keep(nameOf(row), address, {this, arrived});
        }
        mHasPicture.push_back(!address.empty());
    }
    stop();
    mComplete();
}

void BoardPictures::take(int run, bool kept)
{
    if (run != mRun)
        return;
    mHasPicture.push_back(kept);
    fetchNext();
}
