#pragma once

#include "bases/Fill.h"
#include "engine/controls/Button.h"
#include "warroom/room/FleetFace.h"

class VeskWarSituationRoom;

/// One of the war room's five positions. It opens its fleet's details, or is chosen while the fleet picker is open.
class VeskWarSituationRoomOne : public Layer
{
public:
    void bind(Binder& layout) override;

    void standIn(VeskWarSituationRoom* room, int position);
    void show(const Fleet& fleet);
    /// While the picker is open; it holds from the next `show`.
    void setActive(bool active);
    void enableActiveHighlight(bool shown) { mActiveHighlight->setVisible(shown); }
    void enableIconChange(bool shown) { setShown(mIconChange, shown); }
    void setDetail(bool shown) { mFace.setDetail(shown); }

private:
    void onBackButtonClicked();
    void onButtonFleetProductClicked();

    Weak<VeskWarSituationRoom> mRoom;
    int mPosition = 0;
    FleetFace mFace;
    Ref<Button> mBackButton, mButtonFleetProduct;
    Ref<Node> mActive, mActiveHighlight, mIconChange;
};
