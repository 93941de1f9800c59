// Stands in until the log of battles has a file in practice/world.

#include "practice/battle/Battle.h"
#include "practice/missing/StandIns.h"

namespace
{
const Answers kAnswers{{"A07102", [](Empire&, const PracticeRequest&) { return PracticeReply(longBattle()); }}};
} // namespace
