#include "bases/ListCell.h"

#include "core/Tags.h"
#include "kv/KvUICore.h"

#include <cmath>

ListCell::ListCell(int view) : mView(view)
{
    setTouchEnabled(true);
}

void ListCell::onEnter()
{
    Layer::onEnter();
    fill();
    if (mView)
        KvUICore::cook(mView, this);
}

void ListCell::onExit()
{
    if (mView)
        KvUICore::leave(mView, this);
    Layer::onExit();
}

void ListCell::registerTouches()
{
    touches().add(this, kBeforeAllTouches, false);
}

bool ListCell::touchBegan(Touch*)
{
    mDragged = false;
    return true;
}

void ListCell::touchMoved(Touch* touch)
{
    const Point way = touch->location() - touch->previousLocation();
    if (std::hypot(way.x, way.y) > Touch::kTapDistance)
        mDragged = true;
}
