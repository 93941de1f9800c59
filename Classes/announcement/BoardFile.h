#pragma once

#include "engine/services/Http.h"

/// One of the operator's boards, "announce" or "vsevent", in the player's language. The screen stands still meanwhile.
HttpResponse fetchBoard(const std::string& name);
/// An error page, or a hotel's welcome, is no board.
bool isBoard(const std::string& text);
