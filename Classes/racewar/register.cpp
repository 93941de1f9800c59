#include "core/WaysIn.h"
#include "engine/Director.h"
#include "engine/Layout.h"
#include "engine/ScrollView.h"
#include "racewar/VeskWarMiniMap.h"

namespace
{
/// It lies in the hub's centre menu, beyond the window's edge.
void scrollToMiniMap()
{
    const Node* map = findNamed(runningScene(), "mVeskWarMiniMap");
    if (ScrollView* menu = map ? ScrollView::around(map) : nullptr) {
        const float way = windowSize().width / 2 - map->toWorld({}).x;
        menu->setOffset({std::max(menu->offset().x + way, menu->lowestOffset().x), 0});
    }
}

const AtStart kRaceWar([] {
    registerLayoutClass<VeskWarMiniMap>("VeskWarMiniMap");
    registerWayIn("VeskWarMiniMap", scrollToMiniMap);
});
} // namespace
