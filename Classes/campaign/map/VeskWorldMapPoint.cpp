/*
 * Builds one point of a zone's map from its XML node: its place, pictures and drop, and the road
 * to the next point. `setXmlData` has to run on both points before `connectTo`, which takes the
 * road's direction from their places in the grid. Looks and roads are fixed by the progress at
 * that moment, so a change of progress needs new points. A tap goes to the area map with the
 * point's id.
 */
#include "campaign/map/VeskWorldMapPoint.h"

#include "campaign/VeskExplore.h"
#include "campaign/map/VeskWorldMapArea.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "engine/services/Log.h"

namespace
{
constexpr int kLeftMargin = 200, kColumns = 5, kRows = 3, kLowestRow = 160, kRowStep = 140;
constexpr int kKinds = 3;
// The values are part of the pictures' file names.
enum Look { kLocked = 1, kNext, kCleared };

/// By the last digit of the drop code, from 1.
constexpr const char* kDrops[] = {"core",     "opter",    "pivot-combat", "pivot-assist",
                                  "opter-15", "opter-16", "opter-17",     "opter-18"};

// Kind 1 with `kNext` gives "Map_Sebu_btn_b2.png", and pressed "Map_Sebu_btn_b2_p.png". A locked
// point uses the same picture for both.
NinePatch* picture(int kind, Look look, bool pressed = false)
{
    const char* ending = pressed && look != kLocked ? "_p" : "";
    return create<NinePatch>(format("img/space/Map_Sebu_btn_%c%d%s.png", 'a' + kind, look, ending));
}
} // namespace

void VeskWorldMapPoint::bind(Binder& layout)
{
    BIND(layout, mPointButton, mPointName, mDropIcon, mTargetNode);
    BIND_OPTIONAL(layout, mClearNode);
    setShown(mClearNode, false);
    // The names stand in the order of `Way`, by which `connectTo` picks a road.
    for (size_t way = 0; const std::string name : {"Right", "Left", "Up", "Down"}) {
        Road& road = mRoads[way++];
        layout.member("mRoad" + name + "On", road.on);
        layout.member("mRoad" + name + "Off", road.off);
        layout.member("mNode" + name, road.joint);
        setShown({road.on, road.off, road.joint}, false); // `connectTo` shows those that lead somewhere
    }
    layout.button("onPointButtonClicked", this, &VeskWorldMapPoint::onPointButtonClicked);
}

void VeskWorldMapPoint::setXmlData(VeskWorldMapArea* area, int id, const pugi::xml_node& data)
{
    mArea = area;
    mId = id;
    setText(mPointName, data.child_value("name"));

    mColumn = numberOf(data, "pos_x") - 1;
    // The file counts rows from the top and the screen from the bottom: `pos_y` 1 becomes row 2 at
    // height 440, and 3 becomes row 0 at 160.
    mRow = kRows - numberOf(data, "pos_y");
    // Whole pixels: a width of 1136 gives steps of 187, so `pos_x` 3 stands at 574.
    const int columnStep = (static_cast<int>(windowSize().width) - kLeftMargin) / kColumns;
    setPosition(static_cast<float>(kLeftMargin + mColumn * columnStep),
                static_cast<float>(kLowestRow + mRow * kRowStep));

    const int progress = explore().progress();
    const Look look = id < progress ? kCleared : id == progress ? kNext : kLocked;
    // A tag outside 0 to 2 falls back to the first kind.
    const int tag = numberOf(data, "tag"), kind = tag >= 0 && tag < kKinds ? tag : 0;
    mPointButton->setBackground(picture(kind, look));
    mPointButton->setBackground(picture(kind, look, true), Control::Highlighted);
    mPointButton->setBackground(picture(kind, kLocked), Control::Disabled);
    mPointButton->setEnabled(look != kLocked);
    // A 0 hides the icon, so a drop is shown at cleared points only.
    setDropIcon(look == kCleared ? numberOf(data, "drop") : 0);
}

void VeskWorldMapPoint::setDropIcon(int dropCode)
{
    // A code of 23 ends in 3 and gives index 2, "pivot-combat". The endings 0 and 9 have no
    // picture and hide the icon.
    const int drop = dropCode % 10 - 1;
    const bool known = drop >= 0 && drop < std::ssize(kDrops);
    setShown(mDropIcon, known);
    if (known)
        setImage(mDropIcon, format("img/icon/i-tron-part-%s.png", kDrops[drop]));
}

void VeskWorldMapPoint::connectTo(VeskWorldMapPoint& next)
{
    const int across = next.mColumn - mColumn, up = next.mRow - mRow;
    // Roads run straight along a row or a column. Neighbours that differ in both, or in neither,
    // get none.
    if ((across == 0) == (up == 0))
        return;
    constexpr Way kOpposite[] = {kLeft, kRight, kDown, kUp};
    const Way way = across > 0 ? kRight : across < 0 ? kLeft : up > 0 ? kUp : kDown;
    // The road belongs to the point it leaves, and is `on` once that point is cleared.
    if (Sprite* road = mId < explore().progress() ? mRoads[way].on : mRoads[way].off) {
        if (across != 0) // the columns stand further apart on a wide screen, the rows never do
            road->setContentSize({std::abs(next.position().x - position().x), road->contentSize().height});
        road->setVisible(true);
    }
    setShown(mRoads[way].joint, true);
    setShown(next.mRoads[kOpposite[way]].joint, true);
}

void VeskWorldMapPoint::setTarget(bool target)
{
    setShown(mTargetNode, target);
    if (target)
        runTimeline("target");
    else
        stopAllActions();
}

void VeskWorldMapPoint::onPointButtonClicked()
{
    // The area is null until `setXmlData` has run, while the button is bound before that.
    if (mArea)
        mArea->onPointClicked(mId);
}
