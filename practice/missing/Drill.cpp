// Stands in until the drill against a friend has a file in practice/world.

#include "practice/missing/StandIns.h"

namespace
{
const Answers kAnswers{{"A16039", againstRival(207, 0)}};
} // namespace
