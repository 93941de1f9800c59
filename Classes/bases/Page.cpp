/*
 * Answers the back key only while the page and all its ancestors are visible, closing the front
 * popup first and otherwise asking leave().
 */
#include "bases/Page.h"

#include "core/Popups.h"

Page::Page(int view) : Screen(view)
{
    setKeysEnabled(true);
}

bool Page::backPressed()
{
    return isInSight() && (popups().closeFront() || leave());
}

Node* Page::topmost() const
{
    Node* top = parent();
    while (top && top->parent())
        top = top->parent();
    return top;
}

bool Page::isInSight() const
{
    for (const Node* node = this; node; node = node->parent())
        if (!node->isVisible())
            return false;
    return true;
}
