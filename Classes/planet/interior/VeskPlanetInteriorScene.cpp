/*
 * Sets up the page's map once the frame is loaded, and offers two ways out: goBack fetches the
 * planet list first, backKeyPressed pops at once.
 */
#include "planet/interior/VeskPlanetInteriorScene.h"

#include "engine/layouts/Layout.h"

bool VeskPlanetInteriorScene::init()
{
    // Without the page there is nothing to hold the map, so init fails.
    if (!FeatureScene::init() || !mVeskPlanetInterior)
        return false;
    mVeskPlanetInterior->setPlanetMap();
    return true;
}

void VeskPlanetInteriorScene::bind(Binder& layout)
{
    FeatureScene::bind(layout);
    BIND(layout, mVeskPlanetInterior);
}

void VeskPlanetInteriorScene::goBack()
{
    mVeskPlanetInterior->send_A02100();
}

void VeskPlanetInteriorScene::backKeyPressed()
{
    director().pop();
}
