#include "engine/controls/ScrollView.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "start/ways/WaysIn.h"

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
} // namespace

static const AtStart kWays([] { registerWayIn("VeskWarMiniMap", scrollToMiniMap); });
