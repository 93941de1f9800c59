/*
 * Places list items and gathers how far they reach, then uses that extent to centre a row or to
 * set up a scroll view. initHandler comes first, as placing needs its mode and view size. Centring
 * and the scroll view come after the last item, because they read the gathered extent.
 */
#include "kvext/KvCCElementListHandler.h"

#include "engine/controls/ScrollView.h"
#include "engine/services/Log.h"

void KvCCElementListHandler::initHandler(unsigned mode, Size viewSize)
{
    mMode = mode;
    mViewSize = viewSize;
    mContentSize = {};
    std::erase_if(mItems, [](const Weak<Node>& item) { return !item; });
}

void KvCCElementListHandler::handlePositionListItem(Node* item, int index, Point offset)
{
    if (!item)
        return;
    KvCCElementHandler::handlePositionListItem(item, index, mViewSize, offset, mMode);
    // Keeps the farthest right edge: items 100 wide at 10 and 120 give 220.
    mContentSize.width = std::max(mContentSize.width, item->position().x + item->contentSize().width);
    mContentSize.height = std::max(mContentSize.height, item->position().y + item->contentSize().height);
    mItems.emplace_back(item);
}

void KvCCElementListHandler::handlePositionListItemCenterY(Node* item, int index, float x)
{
    if (item)
        handlePositionListItem(item, index, {x, (mViewSize.height - item->contentSize().height) * 0.5f});
}

void KvCCElementListHandler::adjustPoistionToCenter()
{
    // Content 300 wide in a view of 400 moves by 50. The extent isn't updated, so each further
    // call would move the items again.
    const float spare = mViewSize.width - mContentSize.width;
    if (spare <= 0)
        return;
    for (Node* item : mItems)
        if (item)
            item->setPosition(item->position() + Point{spare * 0.5f, 0});
}

void KvCCElementListHandler::handleContentsSizeListScrollView(ScrollView* view) const
{
    if (!view)
        return;
    const Size window = view->viewSize();
    // The view's own width decides on scrolling, while the parent's width decides where a short
    // row stands.
    const bool scrolls = mContentSize.width > window.width;
    const float room = view->parent() ? view->parent()->contentSize().width : window.width;
    view->setContentSize(mContentSize);
    view->setOffset({scrolls ? 0 : (room - mContentSize.width) * 0.5f, 0});
    view->setTouchEnabled(scrolls);
    traceLine("scroll_view = %f / %f", mContentSize.width, mContentSize.height);
    traceLine("getViewSize = %f / %f", window.width, window.height);
}
