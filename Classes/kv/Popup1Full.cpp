/*
 * The back key answers with kOk unless the dialog may only be closed, and closing turns touch back
 * on.
 */
#include "kv/Popup1Full.h"

#include "core/Waiting.h"

void Popup1Full::bind(Binder& layout)
{
    Dialog::bind(layout);
    bindClose(layout);
}

void Popup1Full::backKeyPressed()
{
    if (mBackKeyOnlyCloses)
        Dialog::backKeyPressed();
    else
        pressByKey(kOk);
}

void Popup1Full::closed()
{
    waiting().enableTouch();
    Dialog::closed();
}
