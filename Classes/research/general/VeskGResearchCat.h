#pragma once

#include "bases/Page.h"
#include "engine/controls/ScrollView.h"
#include "research/general/VeskGResearchItem.h"

#include <vector>

/// One category of general research: a card for each of its lines.
class VeskGResearchCat : public Page
{
public:
    VeskGResearchCat();

    /// 1 buildings, 2 weapons, 3 ships; set before it enters.
    int category = 1;

    /// Draws the stored list.
    void updateData();
    void send_A04100();

    void bind(Binder& layout) override;

protected:
    void fill() override { updateData(); }

private:
    void makeRows(const std::array<ResearchLine, ResearchLine::kMostLines>& lines);

    pugi::xml_document mResearchDoc;
    Ref<ScrollView> mScrollList;
    Ref<Node> mEmpty;
    std::vector<Ref<VeskGResearchItem>> mRows;
};
