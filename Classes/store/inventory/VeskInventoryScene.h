#pragma once

#include "tabView/TabScene.h"

/// The inventory: the list of owned items under the top bar.
class VeskInventoryScene : public TabScene
{
public:
    bool init() override;
};
