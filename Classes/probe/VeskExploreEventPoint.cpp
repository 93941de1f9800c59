/*
 * Draws one square of the board and the roads to its neighbours. setXmlData comes first: it hides
 * the roads, clears the arrow and sets row and column, which linkTo then compares to pick a
 * direction. That direction is kept in mWayOn, and setPassed uses it to light or dim the road. A
 * tap is passed on with the square's index, not its id.
 */
#include "probe/VeskExploreEventPoint.h"

#include "bases/Fill.h"
#include "data/DataFiles.h"
#include "data/DataText.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Log.h"
#include "probe/ProbeRules.h"

namespace
{
constexpr int kSquareZ = 10;
constexpr Color kNoTint{255, 255, 255}, kPassedTint{100, 100, 100};

// Reward squares try the picture of their variant and fall back to the first one if the file is
// missing: row 2, look 1, variant 3 gives "d-exevt_cell_2-103.png", else "d-exevt_cell_2-101.png".
std::string cellPicture(const pugi::xml_node& area, int variant)
{
    const int row = numberOf(area, "pos_y"), look = numberOf(area, "r_type");
    switch (numberOf(area, "area_type")) {
    case probe::kStart:
        return format("d-exevt_cell_%i-s01.png", row);
    case probe::kTrap:
        return format("d-exevt_cell_%i-m01.png", row);
    case probe::kStageEnd:
        return format("d-exevt_cell_%i-e01.png", row);
    case probe::kReward: {
        const std::string own = format("d-exevt_cell_%i-%i0%i.png", row, look, variant);
        return isVeskFileExist("img/deco/" + own) ? own : format("d-exevt_cell_%i-%i01.png", row, look);
    }
    default:
        return format("d-exevt_cell_%i-1.png", row);
    }
}

bool showIfThere(Sprite* sprite, const std::string& path)
{
    const bool there = setImageIfThere(sprite, path);
    setShown(sprite, there);
    return there;
}
} // namespace

void VeskExploreEventPoint::bind(Binder& layout)
{
    const std::string names[kSides] = {"Right", "Left", "Up", "Down"};
    for (int side = 0; side < kSides; ++side) {
        layout.member("mRoad" + names[side] + "Off", mRoads[side].off);
        layout.member("mRoad" + names[side] + "On", mRoads[side].on);
        layout.member("mNode" + names[side], mRoads[side].connector);
    }
    BIND(layout, mPointButton, mPointImg, mItemImg, mCellBg, mIconBg, mPointName, mTargetNode);
    layout.button("onPointButtonClicked", this, &VeskExploreEventPoint::onPointButtonClicked);
}

void VeskExploreEventPoint::setXmlData(const pugi::xml_node& area, int index, int variant)
{
    for (const Road& road : mRoads)
        setShown({road.off, road.on, road.connector}, false);
    removeArrow();
    mIndex = index;
    mId = numberOf(area, "id");
    mColumn = numberOf(area, "pos_x");
    mRow = numberOf(area, "pos_y");
    const bool isLast = !area.next_sibling("area_data");
    setText(mPointName, mId == 1 ? term("explore_start") : isLast ? term("explore_goal") : std::to_string(mId));
    setPosition(probe::columnX(mColumn), static_cast<float>(probe::kTopRowY - mRow * probe::kRowHeight));
    // The middle row gets 10, the rows above and below it 11, so their squares lie over the middle
    // ones.
    setZ(std::abs(mRow - 1) + kSquareZ);
    showPictures(area, variant);
}

void VeskExploreEventPoint::showPictures(const pugi::xml_node& area, int variant)
{
    showIfThere(mPointImg, area.child_value("image"));
    setShown(mIconBg, showIfThere(mItemImg, area.child_value("icon")));
    // A cell's picture is as high as the board, with the square drawn in its row.
    mCellBg->setImage(Terms::getDecoTexturePath(cellPicture(area, variant)));
    // Cancels the square's own row offset, so that the pictures of all rows land at one height:
    // row 0 shifts by -140, row 2 by 140. The shift adds to the present position, so a second call
    // on the same square would add it twice.
    setY(mCellBg, mCellBg->position().y + static_cast<float>((mRow - 1) * probe::kRowHeight));
}

void VeskExploreEventPoint::setBoard(ScrollView* view, const Callback<int>& tapped)
{
    mTapped = tapped;
    mPointButton->setScrollView(view);
}

void VeskExploreEventPoint::linkTo(VeskExploreEventPoint& next)
{
    const bool sameRow = mRow == next.mRow;
    // True for two squares in the same place as well as for a diagonal step. Neither gets a road,
    // and mWayOn stays kSides.
    if (sameRow == (mColumn == next.mColumn))
        return;
    // Indexed by Side, so its order must follow the enum. The next square shows the connector that
    // faces this one.
    constexpr Side kOpposite[kSides] = {kLeft, kRight, kDown, kUp};
    mWayOn = sameRow ? (next.mColumn > mColumn ? kRight : kLeft) : (next.mRow < mRow ? kUp : kDown);
    setShown(mRoads[mWayOn].connector, true);
    setShown(next.mRoads[kOpposite[mWayOn]].connector, true);
}

void VeskExploreEventPoint::setPassed(bool passed)
{
    mCellBg->setColor(passed ? kPassedTint : kNoTint);
    // The last square, or one without a straight way on, has no road to light.
    if (mWayOn == kSides)
        return;
    setShown(mRoads[mWayOn].on, passed);
    setShown(mRoads[mWayOn].off, !passed);
}

void VeskExploreEventPoint::addArrow(Node* arrow)
{
    // The button is enabled even if the arrow's layout could not be read, so the player can still
    // choose.
    if (arrow)
        mTargetNode->addChild(arrow);
    setEnabled(mPointButton, true);
}

void VeskExploreEventPoint::removeArrow()
{
    mTargetNode->removeAllChildren();
    setEnabled(mPointButton, false);
}
