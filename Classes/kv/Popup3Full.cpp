/*
 * Adds an optional third button to the choice dialog; pressing it decides with the kThird answer.
 */
#include "kv/Popup3Full.h"

#include "engine/layouts/Layout.h"

void Popup3Full::bind(Binder& layout)
{
    ChoiceDialog::bind(layout);
    BIND_OPTIONAL(layout, mButton2);
    layout.button("onButton2Clicked", this, &Popup3Full::onButton2Clicked);
}

void Popup3Full::onButton2Clicked()
{
    decide(kThird, mButton2);
}
