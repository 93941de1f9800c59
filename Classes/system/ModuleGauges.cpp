/*
 * Draws the stock of each module kind against what the system's next step needs, as a picture, a
 * bar and a count.
 */
#include "system/ModuleGauges.h"

#include "bases/Bars.h"
#include "bases/Fill.h"
#include "data/DataItem.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Log.h"

void ModuleGauges::bind(Binder& layout)
{
    layout.members("mModuleBar%d", mBars);
    layout.members("mModuleImage%d", mImages);
    // Optional, since some layouts show the gauges without numbers.
    layout.members("mModuleNum%d", mCounts, 0, Binder::Optional);
}

void ModuleGauges::show(const SystemRecord& system, Size size) const
{
    const int needed = system.modulesNeeded(), lackingOpacity = size == kOnCard ? 150 : 50;
    for (int kind = 0; kind < SystemRecord::kModuleKinds; ++kind) {
        const int item = system.moduleItem(kind), owned = system.modulesOwned(kind);
        // Enough modules give a full bar before shareOf() is asked, so a need of 0 never gets
        // there and a surplus cannot overfill.
        const float share = owned >= needed ? 1 : shareOf(owned, needed);
        if (Sprite* image = mImages[kind]) {
            image->setImage(size == kOnCard ? DataItem::getItemPath(item) : DataItem::getItemBigPath(item));
            image->setOpacity(owned >= needed ? 255 : lackingOpacity);
        }
        if (Node* bar = mBars[kind]) {
            const auto [width, height] = bar->parent()->contentSize();
            // Anchored at the bottom left, the bar grows upwards. A share of 0.25 in a parent 80
            // high makes it 20 high.
            bar->setAnchor(0, 0);
            bar->setContentSize({width, height * share});
            bar->setVisible(share > 0);
        }
        setText(mCounts[kind], format("(%d/%d)", owned, needed));
    }
}
