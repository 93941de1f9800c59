#pragma once

#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"
#include "engine/scene/Node.h"

/// The small badge of an honorific title; a tap tells what the title is. Layout "VeskTitleIconSmall", 48 x 48.
class VeskTitleIconSmall : public Node
{
public:
    /// Race 0 is the viewing player's.
    void setTitleID(int id, int race);
    /// The viewing player's own title keeps no secret.
    void setOwn(bool own) { mOwn = own; }

    void bind(Binder& layout) override;

private:
    void onButtonClicked();

    int mTitleId = 0, mRace = 0;
    bool mOwn = false;
    Ref<Sprite> mIcon;
    Ref<Button> mButton;
};
