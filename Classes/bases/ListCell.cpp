/*
 * Fills the cell before its decorations are cooked, anew at each entry.
 */
#include "bases/ListCell.h"

#include "kv/KvUICore.h"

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
