#pragma once

#include "engine/controls/Touches.h"

/// True once the finger has gone farther than a tap does.
inline bool isDrag(const Touch* touch)
{
    return (touch->location() - touch->startLocation()).length() > Touch::kTapDistance;
}
