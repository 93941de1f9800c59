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
