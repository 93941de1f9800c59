#pragma once

#include "core/BeforeNotices.h"
#include "engine/scene/Director.h"
#include "engine/time/Action.h"

/// For a screen that is a task by itself: the player sees it for a moment before the notices cover it.
class LookFirst : public Node, public BeforeNotices
{
public:
    static void begin(float seconds = 2)
    {
        auto* look = create<LookFirst>();
        runningScene()->addChild(look);
        look->run(act::sequence({act::wait(seconds), act::removeSelf()}));
    }
};
