#pragma once

#include "engine/scene/Node.h"

/// The rule by which the items of a list are placed.
class KvCCElementHandler : public Object
{
public:
    /// The mode of a row; any other makes a column.
    static constexpr unsigned kRow = 4;

    static KvCCElementHandler* getInstance();
    static void destroyInstance();

    /// In a row `offset.x` is the gap before each item; a column goes down from the top of the view.
    static void handlePositionListItem(Node* item, int index, Size view, Point offset, unsigned mode);
};
