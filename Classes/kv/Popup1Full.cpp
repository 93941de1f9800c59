#include "kv/Popup1Full.h"

#include "core/Features.h"
#include "core/HttpGet.h"
#include "core/VeskCommon.h"

void Popup1Full::closed()
{
    common().enableTouch();
    Dialog::closed();
}

void Popup1Full::closedWithoutAnswer()
{
    constexpr int kErrorTag = 11;
    if (tag() == kErrorTag && HttpGet::getInstance()->isBreakRetry())
        features::showBreakRetry();
}
