/*
 * Fills a scroll view page by page, though its height covers all rows from the start. show()
 * builds the first page and starts two timers: one adds pages as the last row comes into view, the
 * other requests one picture a tick.
 */
#include "friends/PagedRows.h"

#include <algorithm>
#include <cmath>

namespace
{
constexpr float kPagingInterval = 0.1f, kPictureInterval = 0.4f;
}

void PagedRows::show(ScrollView* scroll, int total, MakeRow makeRow, Node* header, int pageSize)
{
    if (!scroll->parent()) // the answer to an order got lost, and its popup has closed
        return;
    mScroll = scroll;
    scroll->removeAllChildren();
    scroll->parent()->addChild(this); // its timers wait while the list is off the stage
    mRows.clear();
    mMakeRow = std::move(makeRow);
    mTotal = static_cast<size_t>(total);
    mPageSize = static_cast<size_t>(pageSize);
    mPictured = 0;
    // These rows are placed before mPitch and mTop are known, so the loop below places them again.
    createList();

    // Only a row tells how high the list is.
    mPitch = mRows.empty() ? 0 : std::trunc(mRows.front()->contentSize().height + kGap);
    const float headerHeight = header ? header->contentSize().height : 0;
    // With 40 rows of pitch 100 and a header of 50, the height is 4050 and mTop 4000; row 0 lies
    // at 3900, row 39 at 0. A view 600 high then starts at offset -3450.
    const float height = std::max(static_cast<float>(mTotal) * mPitch + headerHeight, scroll->viewSize().height);
    mTop = height - headerHeight;
    for (size_t index = 0; index < mRows.size(); ++index)
        placeRow(index);
    if (header) {
        header->setPosition(0, mTop);
        scroll->addChild(header);
    }
    scroll->setContentSize({scroll->viewSize().width, height});
    scroll->setOffset({0, scroll->viewSize().height - height});
    schedule(&PagedRows::listEndCheck, kPagingInterval);
    schedule(&PagedRows::seqImg, kPictureInterval);
}

AcquaintanceRow* PagedRows::rowOf(int64_t empireId) const
{
    const auto row = std::ranges::find(mRows, empireId, [](const auto& built) { return built->who().id; });
    return row == mRows.end() ? nullptr : row->get();
}

void PagedRows::createList()
{
    const size_t end = std::min(mRows.size() + mPageSize, mTotal);
    while (mRows.size() < end) {
        AcquaintanceRow* row = mMakeRow(static_cast<int>(mRows.size()));
        // A null row ends the list early; lowering mTotal lets both timers stop.
        if (!row) {
            mTotal = mRows.size();
            return;
        }
        mRows.emplace_back(row);
        placeRow(mRows.size() - 1);
        mScroll->addChild(row);
    }
}

void PagedRows::placeRow(size_t index)
{
    mRows[index]->setPosition(0, mTop - static_cast<float>(index + 1) * mPitch);
}

// In the example above, row 4 lies at 3500, which is 50 above the view's lower edge, so the next
// page is built.
void PagedRows::listEndCheck(float)
{
    if (mRows.size() == mTotal)
        unschedule(&PagedRows::listEndCheck);
    else if (mRows.back()->position().y + mScroll->offset().y > 0)
        createList();
}

void PagedRows::seqImg(float)
{
    // When the pictures have caught up with the rows but more rows are to come, neither branch
    // runs and the timer waits.
    if (mPictured < mRows.size())
        mRows[mPictured++]->setImg();
    else if (mPictured == mTotal)
        unschedule(&PagedRows::seqImg);
}
