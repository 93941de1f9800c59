#include "kv/Popup1Full.h"

#include "core/Features.h"
#include "core/HttpGet.h"
#include "core/Tags.h"
#include "core/Waiting.h"

void Popup1Full::bind(Binder& layout)
{
    Dialog::bind(layout);
    bindClose(layout);
}

void Popup1Full::backKeyPressed()
{
    if (tag() == tags::Popup1Full || tag() == tags::kError)
        pressByKey(kOk);
    else
        Dialog::backKeyPressed();
}

void Popup1Full::closed()
{
    waiting().enableTouch();
    Dialog::closed();
}

void Popup1Full::closedWithoutAnswer()
{
    if (tag() == tags::kError && HttpGet::getInstance()->isBreakRetry())
        features::showBreakRetry();
}
