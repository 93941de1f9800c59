/*
 * Shows one fleet through its FleetFace and passes a tap on to onChosen. The row doesn't know its
 * slot number; the list binds that into the callback.
 */
#pragma once

#include "engine/layouts/Layout.h"
#include "warroom/room/FleetFace.h"

/// One slot of the fleet list in the fleet picker.
class VeskFleetSelectOne : public Layer
{
public:
    void bind(Binder& layout) override
    {
        face.bind(layout);
        BIND(layout, mDeployIcon);
        layout.button("onBackButtonClicked", this, &VeskFleetSelectOne::onBackButtonClicked);
    }
    void setDeployIcon(bool shown) { mDeployIcon->setVisible(shown); }

    FleetFace face;
    Callback<> onChosen;

private:
    void onBackButtonClicked() { onChosen(); }

    Ref<Node> mDeployIcon;
};
