#pragma once

#include "engine/controls/Button.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"

#include <pugixml.hpp>

#include <array>

/// One square of the probe's board, with the roads that leave it.
class VeskExploreEventPoint : public Node
{
public:
    /// `variant` picks one of the looks of a reward square.
    void setXmlData(const pugi::xml_node& area, int index, int variant);
    /// `tapped` is told the square's index.
    void setBoard(ScrollView* view, const Callback<int>& tapped);
    /// Lays the road to the next square, if that lies in the same row or column.
    void linkTo(VeskExploreEventPoint& next);
    /// Behind the probe, a square is dark and its road lit.
    void setPassed(bool passed);
    /// Only a square with an arrow can be tapped.
    void addArrow(Node* arrow);
    void removeArrow();

    int id() const { return mId; }
    int column() const { return mColumn; }

    void bind(Binder& layout) override;

private:
    enum Side { kRight, kLeft, kUp, kDown, kSides };
    struct Road {
        Ref<Sprite> off, on, connector;
    };

    void showPictures(const pugi::xml_node& area, int variant);
    void onPointButtonClicked() { mTapped(mIndex); }

    int mId = -1, mIndex = 0, mColumn = 0, mRow = 0; // rows count from the top
    Side mWayOn = kSides;
    Callback<int> mTapped;
    std::array<Road, kSides> mRoads;
    Ref<Button> mPointButton;
    Ref<Sprite> mPointImg, mItemImg, mCellBg, mIconBg;
    Ref<Label> mPointName;
    Ref<Node> mTargetNode;
};
