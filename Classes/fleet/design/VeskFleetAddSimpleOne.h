#pragma once

#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"

/// One class of ships in the hull picker; locked while the empire has no hull of it.
class VeskFleetAddSimpleOne : public Layer
{
public:
    void bind(Binder& layout) override;
    /// A row of the table of ship types.
    void show(int row);

    /// Told the hull when it is tapped.
    Callback<int> onChosen;

private:
    void onFleetButtonClicked() { onChosen(mHull); }

    int mHull = -1;
    Ref<Button> mFleetButton;
    Ref<Label> mName, mDesc, mEnergy;
    Ref<Sprite> mShipImg;
    Ref<Node> mLockIcon, mBg, mBgDark;
};
