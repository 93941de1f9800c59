#pragma once

#include "tabView/TabScene.h"

/// The mailbox: a scene whose only tab is the inbox.
class VeskMailBoxScene : public TabScene
{
public:
    bool init() override;
};
