/*
 * Switches between the list and one break's map; the chosen id travels in `mBreakId`, since pages
 * are made from a mode alone.
 */
#include "break/VeskBreakScene.h"

#include "break/map/VeskBreakMap.h"
#include "core/Popups.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

void VeskBreakScene::attachBreakMap(int breakId)
{
    // Set first, because `makePage` reads it for the map.
    mBreakId = breakId;
    showPage(kMap);
}

Node* VeskBreakScene::makePage(int mode)
{
    if (mode == kList)
        return readLayout("ccb/VeskBreakMain");
    auto* map = readLayout<VeskBreakMap>("ccb/VeskBreakMap");
    if (map)
        map->setBreakID(mBreakId);
    return map;
}

void VeskBreakScene::updateTab()
{
    constexpr int kBesideBackTag = 2;
    showBack(mode() == kMap);
    if (mBack)
        setShown(mBack->parent()->childByTag(kBesideBackTag), mode() == kMap);
    showSubTitle(mode() == kList ? term("title_break") : "");
}

void VeskBreakScene::goBack()
{
    // The list comes back only if no popup was closed.
    if (!popups().closeFront())
        showPage(kList);
}
