// Stands in until the versus event has a file in practice/world.

#include "practice/missing/StandIns.h"

namespace
{
PracticeReply versusEvent(Empire& empire, const PracticeRequest&)
{
    Json::Value data;
    data["vsevent"] = empire["C01200"]["vsevent"];
    return data;
}

const Answers kAnswers{{"A02320", versusEvent}};
} // namespace
