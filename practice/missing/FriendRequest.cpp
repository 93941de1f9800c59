// Stands in until the friends have a file in practice/world: a request for friendship is taken, and never answered.

#include "practice/world/World.h"

namespace
{
const Answers kAnswers{{"A16033", [](Empire&, const PracticeRequest&) { return PracticeReply(); }}};
} // namespace
