#pragma once

#include "engine/scene/Layer.h"

/// The core in the middle of the hyper facility; it shows whether a run is going.
class VeskHResearchDoCore : public Layer
{
public:
    void stopResearch() { runTimeline("idle"); }
    void doingResearch() { runTimeline("doing"); }
    void completedResearch() { runTimeline("completed"); }
};
