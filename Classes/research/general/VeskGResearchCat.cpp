/*
 * Shows the research lines of one category as a strip of cards. updateData turns the stored list
 * into lines, makes cards while there are none, and otherwise refills the ones it has; send_A04100
 * asks for the list and redraws the same way once it has arrived.
 */
#include "research/general/VeskGResearchCat.h"

#include "bases/Fill.h"
#include "bases/Lists.h"
#include "core/Features.h"
#include "data/DataFiles.h"
#include "engine/layouts/Layout.h"
#include "research/ResearchRequests.h"

namespace
{
constexpr float kGap = 10;
constexpr int kTutorialCategory = 1, kTutorialScreen = 231, kTutorialGuide = 240;
} // namespace

VeskGResearchCat::VeskGResearchCat()
{
    loadXmlDoc(mResearchDoc, "vqdata_research.xml");
}

void VeskGResearchCat::bind(Binder& layout)
{
    BIND(layout, mScrollList, mEmpty);
}

void VeskGResearchCat::updateData()
{
    const auto lines = researchLines(mResearchDoc, category, store("C04100.research_list"));
    if (mRows.empty())
        makeRows(lines);
    setShown(mEmpty, mRows.empty());
    for (size_t i = 0; i < mRows.size(); ++i) {
        // A line that is gone from a later list only hides its card, so the others keep their
        // places.
        mRows[i]->setVisible(lines[i].id != 0);
        if (lines[i].id)
            mRows[i]->setData(lines[i]);
    }
}

void VeskGResearchCat::makeRows(const std::array<ResearchLine, ResearchLine::kMostLines>& lines)
{
    // Ends at the first line without an id instead of skipping it, because updateData relies on
    // mRows[i] belonging to lines[i].
    for (const ResearchLine& line : lines) {
        auto* row = line.id ? readLayout<VeskGResearchItem>("ccb/research/VeskGResearchItem") : nullptr;
        if (!row)
            break;
        row->ownerPanel = this;
        if (category == kTutorialCategory)
            features::tagForTutorial(row->button(), kTutorialScreen, kTutorialGuide, line.id);
        mRows.push_back(row);
    }
    placeStrip(mScrollList, {mRows.begin(), mRows.end()}, {.gap = kGap, .centred = true});
}

void VeskGResearchCat::send_A04100()
{
    const auto arrived = [this] {
        updateData();
        runTimeline("appear");
    };
    requestResearchLines({this, arrived});
}
