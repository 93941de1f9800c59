/*
 * Compares the zone's id with the one the player has reached to decide the whole look. With
 * `reached` at 3, zones 1 and 2 are open and cleared, 3 is open and still to be entered, and 4 is
 * closed with its button disabled. `show` writes to what `bind` fetched, so the layout has to be
 * bound first.
 */
#include "campaign/map/VeskWorldMapZone.h"

#include "campaign/VeskExplore.h"
#include "campaign/map/VeskWorldMap.h"
#include "core/Features.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

void VeskWorldMapZone::bind(Binder& layout)
{
    BIND(layout, mZoneButton, mZoneOpen, mZoneName, mZoneName2, mNPCImg, mCleared, mEnterAreaImg, mOpenNode, mCloseNode,
         mTutorialTarget);
    layout.button("onZoneButtonClicked", this, &VeskWorldMapZone::onZoneButtonClicked);
}

void VeskWorldMapZone::show(VeskWorldMap* map, int id, int reached)
{
    mMap = map;
    mId = id;
    const auto data = [id](const char* element) { return DataText(explore().getZoneDataByID(id, element)); };
    setText(mZoneName, data("name"));
    setText(mZoneName2, data("title"));
    setImage(mZoneOpen, data("thumb_image"));
    Terms::setNPCImageSmall(mNPCImg, data("boss_image").number(), id < reached);
    constexpr int kScreen = 501, kZoneGuide = 501;
    if (id == reached)
        features::tagForTutorial(mTutorialTarget, kScreen, kZoneGuide, 1);
    setOpen(id <= reached);
    setClear(id < reached);
}

void VeskWorldMapZone::setOpen(bool open)
{
    setShown(mOpenNode, open);
    setShown(mZoneOpen, open);
    setShown(mCloseNode, !open);
    setEnabled(mZoneButton, open);
}

void VeskWorldMapZone::setClear(bool clear)
{
    setShown(mCleared, clear);
    setShown(mEnterAreaImg, !clear);
}

void VeskWorldMapZone::onZoneButtonClicked()
{
    // The reference is weak, so a map that is gone makes the tap do nothing.
    if (mMap)
        mMap->onZoneClicked(mId);
}
