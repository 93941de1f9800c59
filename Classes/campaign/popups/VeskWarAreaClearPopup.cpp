#include "campaign/popups/VeskWarAreaClearPopup.h"

#include "engine/layouts/Layout.h"

void VeskWarAreaClearPopup::bind(Binder& layout)
{
    TapPopup::bind(layout);
    BIND(layout, mDesc);
}

void VeskWarAreaClearPopup::fill()
{
    TapPopup::fill();
    setText(mDesc, zoneName);
}
