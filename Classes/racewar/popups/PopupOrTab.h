#pragma once

#include "bases/Popup.h"
#include "engine/layouts/Layout.h"

/// A popup that is also the contents of another popup's tab. There it takes nobody's touches.
class PopupOrTab : public Popup
{
public:
    /// Set before it is added.
    bool inTab = false;

    bool blocksScene() const override { return !inTab; }
    void bind(Binder& layout) override { layout.button("onCloseClicked", this, &PopupOrTab::close); }

protected:
    using Popup::Popup;
};
