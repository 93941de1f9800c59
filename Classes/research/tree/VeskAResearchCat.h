#pragma once

#include "research/tree/TechTreePanel.h"

/// The tree of alien weapons or of alien devices; a blueprint opens each of its nodes.
class VeskAResearchCat : public TechTreePanel
{
public:
    VeskAResearchCat() : TechTreePanel("ccb/research/VeskAResearchItem", {254, 220}) {}

protected:
    int firstOfGroup() const override { return TechTree::kAlienWeapon; }
};
