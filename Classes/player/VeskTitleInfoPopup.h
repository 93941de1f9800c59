#pragma once

#include "bases/Popup.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"

/// An honorific title's picture, name and meaning.
class VeskTitleInfoPopup : public Popup
{
public:
    VeskTitleInfoPopup() : Popup(tags::VeskTitleInfoPopup) {}

    /// A secret title tells its meaning only to its own bearer.
    void setTitleID(int id, int race, bool own);
    void bind(Binder& layout) override;

protected:
    void fill() override;

private:
    void onCloseClicked() { close(); }

    Ref<Sprite> mIcon;
    Ref<Label> mName, mDesc;
};
