#pragma once

#include "core/HttpGet.h"

// What several hero screens ask in the same way.

/// Answered by "C16000".
void requestHeroList(const ReplyHandler& handler);
/// Calls a hero of the stored list back from the reserve, or sends any other there. Answered by "C16019".
void requestHeroSwitch(int index, const ReplyHandler& handler);
