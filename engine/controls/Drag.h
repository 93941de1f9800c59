#pragma once

#include "engine/controls/Touches.h"

/// It has gone farther than a tap does.
inline bool isDrag(const Touch* touch)
{
    return (touch->location() - touch->startLocation()).length() > Touch::kTapDistance;
}
