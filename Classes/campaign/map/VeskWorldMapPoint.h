#pragma once

#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"

#include <array>

namespace pugi
{
class xml_node;
}
class VeskWorldMapArea;

/// One point of a zone's map: cleared, next or locked, with its roads and the part it drops.
class VeskWorldMapPoint : public Node
{
public:
    /// Takes its place on the zone's grid, and its look from the player's progress.
    void setXmlData(VeskWorldMapArea* area, int id, const pugi::xml_node& data);
    /// Draws the road to the next point, when they share a row or a column.
    void connectTo(VeskWorldMapPoint& next);
    void setTarget(bool target);

    int id() const { return mId; }
    Button* button() const { return mPointButton; }
    void bind(Binder& layout) override;

private:
    enum Way { kRight, kLeft, kUp, kDown };
    struct Road {
        Ref<Sprite> on, off, joint;
    };

    void setDropIcon(int dropCode);
    void onPointButtonClicked();

    int mId = 0, mColumn = 0, mRow = 0;
    Weak<VeskWorldMapArea> mArea;
    std::array<Road, 4> mRoads;
    Ref<Button> mPointButton;
    Ref<Label> mPointName;
    Ref<Sprite> mDropIcon;
    Ref<Node> mTargetNode, mClearNode;
};
