// Stands in until the pursuit has a file in practice/world.

#include "practice/missing/StandIns.h"

namespace
{
PracticeReply pursuit(Empire& empire, const PracticeRequest&)
{
    PracticeReply reply = withInventory(empire);
    reply.more["conquer"]["status"] = empire.info()["user"]["conquer"];
    return reply;
}

const Answers kAnswers{{"A07700", pursuit}, {"A07703", againstPirates(209)}};
} // namespace
