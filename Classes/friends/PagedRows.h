#pragma once

#include "engine/controls/ScrollView.h"
#include "friends/AcquaintanceRow.h"

#include <functional>

/// A list of empires that has its whole height at once, builds its rows five at a time as the player scrolls, and
/// fetches their pictures one after the other.
class PagedRows : public Node
{
public:
    static constexpr int kGap = 3, kPage = 5;
    using MakeRow = std::function<AcquaintanceRow*(int index)>;

    /// Starts anew at the top. `header` stands above the rows; `makeRow` is called only while the list is on stage.
    void show(ScrollView* scroll, int total, MakeRow makeRow, Node* header = nullptr, int pageSize = kPage);
    /// Null while that empire's row isn't built.
    AcquaintanceRow* rowOf(int64_t empireId) const;

private:
    void createList();
    void listEndCheck(float dt);
    void seqImg(float dt);
    void placeRow(size_t index);

    Weak<ScrollView> mScroll;
    MakeRow mMakeRow;
    std::vector<Ref<AcquaintanceRow>> mRows;
    size_t mTotal = 0, mPageSize = kPage, mPictured = 0;
    float mPitch = 0, mTop = 0;
};
