/*
 * Places list items by their index, in a row or a column, and keeps one shared handler that is
 * made on first request.
 */
#include "kvext/KvCCElementHandler.h"

#include "engine/services/Log.h"

namespace
{
Ref<KvCCElementHandler>& instance()
{
    // The holder is never deleted, so it still exists while other statics are destroyed at exit.
    static auto* held = new Ref<KvCCElementHandler>;
    return *held;
}
} // namespace

KvCCElementHandler* KvCCElementHandler::getInstance()
{
    if (!instance())
        instance() = create<KvCCElementHandler>();
    return instance();
}

void KvCCElementHandler::destroyInstance()
{
    if (!instance())
        logLine("%s function:%s line:%d", "Classes/kvext/KvCCElementHandler", "destroyInstance", 29);
    instance() = nullptr;
}

void KvCCElementHandler::handlePositionListItem(Node* item, int index, Size view, Point offset, unsigned mode)
{
    const Size size = item->contentSize();
    item->setAnchor(0, 0);
    // With a gap of 10, items 100 wide stand at 10, 120 and 230.
    if (mode == kRow)
        item->setPosition(offset.x * (index + 1) + index * size.width, offset.y);
    else
        item->setPosition(offset.x, offset.y + view.height - (index + 1) * size.height);
}
