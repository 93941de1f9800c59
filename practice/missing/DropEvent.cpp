// Stands in until the drop event has a file in practice/world.

#include "practice/missing/StandIns.h"

namespace
{
const Answers kAnswers{{"A02301", withInventory}};
} // namespace
