/*
 * Builds a strip with a cell for each break record, and fetches a chosen break's state before the
 * scene switches to its map. The records are loaded in the constructor, so they are there when
 * `fill` runs.
 */
#include "break/VeskBreakMain.h"

#include "bases/Lists.h"
#include "break/BreakShared.h"
#include "break/VeskBreakOne.h"
#include "break/VeskBreakScene.h"
#include "data/DataFiles.h"
#include "engine/layouts/Layout.h"

VeskBreakMain::VeskBreakMain()
{
    loadXmlDoc(mBreaks, "vqdata_break.xml");
}

void VeskBreakMain::bind(Binder& layout)
{
    BIND(layout, mScrollView);
}

void VeskBreakMain::fill()
{
    std::vector<Node*> cells;
    for (const pugi::xml_node record : mBreaks.child("breakdatas").children("breakdata")) {
        if (auto* cell = readLayout<VeskBreakOne>("ccb/VeskBreakOne")) {
            cell->setBreakXmlNodeAndUpdateData(record);
            cell->onSelected = {this, &VeskBreakMain::onBreakSelected};
            cells.push_back(cell);
        }
    }
    placeStrip(mScrollView, cells, {.gap = 10, .before = 20, .y = 0, .centred = true});
}

void VeskBreakMain::onBreakSelected(int breakId)
{
    const auto open = [this, breakId] {
        if (auto* scene = sceneAs<VeskBreakScene>())
            scene->attachBreakMap(breakId);
    };
    // The map takes its level and stars from the store, so it opens from the reply and not from
    // the tap.
    requestBreakState(breakId, {this, open});
}
