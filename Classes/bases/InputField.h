#pragma once

#include "engine/controls/TextField.h"

/// Puts an empty text field in the place of a layout's frame, which becomes its background.
TextField* replaceWithField(NinePatch* frame, int maximumLength);
