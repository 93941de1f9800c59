#pragma once

#include "bases/ResultPopup.h"

/// Shows the title, its `subject`, that the player has just put on.
class VeskTitleSetResultPopup : public ResultPopup
{
public:
    VeskTitleSetResultPopup() : ResultPopup(tags::VeskTitleSetResultPopup) {}
    void bind(Binder& layout) override;

private:
    void fill() override;

    Ref<Sprite> mIcon;
    Ref<Label> mTitleText;
};
