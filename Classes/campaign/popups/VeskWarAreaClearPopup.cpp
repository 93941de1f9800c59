/*
 * Adds the cleared zone's name to what the shared result popup fills in.
 */
#include "campaign/popups/VeskWarAreaClearPopup.h"

#include "engine/layouts/Layout.h"

void VeskWarAreaClearPopup::bind(Binder& layout)
{
    ResultPopup::bind(layout);
    BIND(layout, mDesc);
}

void VeskWarAreaClearPopup::fill()
{
    ResultPopup::fill();
    setText(mDesc, zoneName);
}
