#pragma once

#include "research/tree/TechNode.h"

/// A node of the ordinary trees. A tap fetches the inventory and opens its popup, also while it is locked.
class VeskTResearchItem : public TechNode
{
public:
    VeskTResearchItem() : TechNode(100, 50) {}
    void setData(const pugi::xml_node& record, int id, TechTreePanel* panel) override;

protected:
    void tapped() override;

private:
    void showPopup();

    int mTreeId = 0;
};
