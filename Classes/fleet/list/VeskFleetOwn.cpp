/*
 * Fetches the stored fleet list and builds a row of cells from it, one for each slot and perhaps
 * one that sells another. Each rebuild makes the cells anew and ends in onRebuilt, so listeners
 * hear of it after the row and the fleet scale are up to date. createFleetList can also be called
 * alone when the store is already fresh, as a fleet's page does after a change.
 */
#include "fleet/list/VeskFleetOwn.h"

#include "bases/Lists.h"
#include "core/Features.h"
#include "core/OwnEmpire.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "fleet/FleetDoings.h"
#include "fleet/list/VeskFleetOwnOne.h"
#include "fleet/list/VeskFleetOwnOneUnlock.h"
#include "tabView/TabView.h"

#include <map>

namespace
{
constexpr float kGap = 8;
constexpr int kAllOpenLevel = 20, kLockStep = 5, kFirstLockLevel = 10;

/// The level that opens each position, 0 for one that is open: a young empire's last empty ones are locked.
std::array<int, kPositions> lockLevels(int64_t level)
{
    std::array<int, kPositions> locks{};
    int next = kAllOpenLevel;
    // Runs from the last position to the front. At level 12 the last two empty positions get 20
    // and 15, and the loop stops at 10, which is already reached. Below level 10 three are locked
    // at most. A position with a fleet is passed over without using up a level.
    for (int slot = kPositions - 1; slot >= 0 && next >= kFirstLockLevel && level < next; --slot) {
        if (!Fleet(kFleetList, slot).exists()) {
            locks[slot] = next;
            next -= kLockStep;
        }
    }
    return locks;
}
} // namespace

void VeskFleetOwn::bind(Binder& layout)
{
    BIND(layout, mFleetScroll, mFleetScaleCur);
}

void VeskFleetOwn::fill()
{
    // The flag is set once an answer has been shown, so a failed first request is tried again at
    // the next fill.
    if (!mLoaded)
        sendFleetInfo();
}

void VeskFleetOwn::sendFleetInfo()
{
    requestFleetList({this, &VeskFleetOwn::createFleetList});
}

void VeskFleetOwn::returnToList()
{
    if (TabView* tabs = TabView::active())
        tabs->goTabMain();
    // Has to be asked for here, because fill() skips the request once the list has been loaded.
    sendFleetInfo();
}

std::vector<Node*> VeskFleetOwn::makeCells()
{
    constexpr int kTutorialScreen = 401, kGuideLed = 401, kGuideEmpty = 402, kGuideLeaderless = 403;
    const int64_t level = ownLevel();
    const auto locks = lockLevels(level);
    std::map<int, int> tagged;
    std::vector<Node*> cells;
    for (int slot = 0; slot < slotCount(kFleetList); ++slot) {
        auto* cell = readLayout<VeskFleetOwnOne>("ccb/VeskFleetOwnOne");
        if (!cell)
            break;
        // Slots from kPositions on have no entry in the lock table and count as open.
        cell->show(this, slot, slot < kPositions ? locks[slot] : 0);
        const Fleet fleet(kFleetList, slot);
        const int guide = !fleet.exists() ? kGuideEmpty : fleet.hasHero() ? kGuideLed : kGuideLeaderless;
        // Each guide has a count of its own, starting at 1: empty, led, empty gives 1, 1 and 2.
        features::tagForTutorial(cell->tutorialTarget(), kTutorialScreen, guide, ++tagged[guide]);
        cells.push_back(cell);
    }
    // Another slot is for sale once no position can be locked by level, and while fewer have been
    // bought than the setting allows.
    if (level >= kAllOpenLevel && store(kFleetList + kBoughtSlots).number() < setting("max_fleet_slot")) {
        if (auto* purchase = readLayout<VeskFleetOwnOneUnlock>("ccb/VeskFleetOwnOneUnlock")) {
            purchase->setOwner(this);
            cells.push_back(purchase);
        }
    }
    return cells;
}

void VeskFleetOwn::createFleetList()
{
    mLoaded = true;
    placeStrip(mFleetScroll, makeCells(), {.gap = kGap, .centred = true});
    mFleetScaleCur->setText(std::to_string(fleetScale(kFleetList)));
    onRebuilt();
}
