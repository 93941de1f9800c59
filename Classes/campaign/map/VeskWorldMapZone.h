#pragma once

#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"

class VeskWorldMap;

/// One zone of the world map: closed, open or cleared, with its boss.
class VeskWorldMapZone : public Node
{
public:
    /// `reached` is the zone that the player is in.
    void show(VeskWorldMap* map, int id, int reached);
    void bind(Binder& layout) override;

private:
    void setOpen(bool open);
    void setClear(bool clear);
    void onZoneButtonClicked();

    int mId = 0;
    Weak<VeskWorldMap> mMap;
    Ref<Button> mZoneButton;
    Ref<Sprite> mZoneOpen, mNPCImg, mCleared, mEnterAreaImg;
    Ref<Label> mZoneName, mZoneName2;
    Ref<Node> mOpenNode, mCloseNode, mTutorialTarget;
};
