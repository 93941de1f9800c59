#pragma once

#include "engine/objects/Callback.h"

#include <string>

/// One line over a popup, unless one with this tag is shown already. A tap or the back key ends it, and `then`
/// follows. Without a portrait's key the layout's speaker says it.
void showConquestLine(int tag, const char* portrait, const std::string& line, const Callback<>& then = {});
