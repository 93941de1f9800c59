// Stands in until the probe event has a file in practice/world.

#include "practice/missing/StandIns.h"

namespace
{
const Answers kAnswers{{"A02304", withInventory}};
} // namespace
