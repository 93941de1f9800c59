#pragma once

#include "bases/Fill.h"

#include <initializer_list>

/// The chosen tab is the disabled one; -1 chooses none. Takes any row of buttons, or `{mTab, mTab2}`.
template <class Buttons = std::initializer_list<Button*>> void chooseTab(const Buttons& tabs, int chosen)
{
    int index = 0;
    for (Button* tab : tabs)
        setEnabled(tab, index++ != chosen);
}

/// The same for buttons in the style "switch": the chosen one shines and can be pressed again, to turn an order round.
template <class Buttons = std::initializer_list<Button*>> void chooseSwitch(const Buttons& switches, int chosen)
{
    int index = 0;
    for (Button* button : switches) {
        if (button)
            button->setHighlighted(index == chosen);
        ++index;
    }
}

/// Tabs and titles begin at the window's edge, or beside "Back" while that shows.
inline void placeBesideBack(std::initializer_list<Node*> row, bool backShown)
{
    constexpr float kEdge = 12, kBesideBack = 148;
    for (Node* node : row)
        if (node)
            node->setPosition(backShown ? kBesideBack : kEdge, node->position().y);
}
