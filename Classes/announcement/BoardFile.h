#pragma once

#include "engine/services/Http.h"

/// One of the operator's boards, "announce" or "vsevent", in the player's language. It comes in the background.
void fetchBoard(const std::string& name, const Callback<const HttpResponse&>& arrived);
/// An error page, or a hotel's welcome, is no board.
bool isBoard(const std::string& text);
