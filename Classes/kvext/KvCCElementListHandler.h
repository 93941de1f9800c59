#pragma once

#include "kvext/KvCCElementHandler.h"

#include <vector>

class ScrollView;

/// Places the items of a list one by one, adds their sizes up and centres a short row. Screens hand their lists over as
/// a whole, to `placeStrip` and `placeRows`.
class KvCCElementListHandler
{
public:
    static constexpr unsigned kRow = KvCCElementHandler::kRow;
    virtual ~KvCCElementListHandler() = default;

    /// Items placed before stay known.
    void initHandler(unsigned mode, Size viewSize);
    void handlePositionListItem(Node* item, int index, Point offset);
    void handlePositionListItemCenterY(Node* item, int index, float x);
    void adjustPoistionToCenter();
    Size getListContentsSizeLast() const { return mContentSize; }
    /// A row wider than the view scrolls; a shorter one stands still in the middle of the view's parent.
    void handleContentsSizeListScrollView(ScrollView* view) const;

private:
    unsigned mMode = 0;
    Size mViewSize, mContentSize;
    std::vector<Weak<Node>> mItems;
};
