// Stands in until the campaign has a file in practice/world.

#include "practice/missing/StandIns.h"

namespace
{
PracticeReply campaign(Empire& empire, const PracticeRequest&)
{
    Json::Value data;
    data["step"] = empire["C01200"]["step"];
    return data;
}

const Answers kAnswers{{"A17000", campaign}, {"A17002", againstPirates(204)}};
} // namespace
