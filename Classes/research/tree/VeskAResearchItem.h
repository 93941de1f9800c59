#pragma once

#include "research/tree/TechNode.h"

/// A node of the alien trees: without its blueprint it shows neither picture nor name, and takes no tap.
class VeskAResearchItem : public TechNode
{
public:
    VeskAResearchItem() : TechNode(160, 160) {}
    void setStatus(TechTree::Status status) override;

protected:
    void tapped() override;
};
