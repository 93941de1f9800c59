#pragma once

#include "engine/Label.h"
#include "engine/Layer.h"
#include "engine/NinePatch.h"

#include <pugixml.hpp>

class KvUIComp;

/// The tutorial guide's speech bubble: covers the screen, and turns a page at each touch.
class VeskTutorialMissionMent : public Layer
{
public:
    /// What the delegator is told.
    static constexpr int kShown = 101, kGone = 102;

    void setGuideMentNode(const pugi::xml_node& scene);
    void setEventDelegator(KvUIComp* decoration);
    KvUIComp* getEventDelegator() const;
    /// Moves itself above the popups, except those that the player must see first.
    void reorderZOrder(float dt = 0);
};
