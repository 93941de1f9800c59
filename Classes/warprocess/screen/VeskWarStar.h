#pragma once

#include "engine/scene/Layer.h"

/// One of the five medals of a league battle: "out" loses it, "in" wins it.
class VeskWarStar : public Layer
{
public:
    void playAnimation(const std::string& name)
    {
        setVisible(true);
        runTimeline(name);
    }
};
