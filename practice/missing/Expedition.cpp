// Stands in until the expedition has a file in practice/world.

#include "practice/missing/StandIns.h"

namespace
{
PracticeReply expedition(Empire& empire, const PracticeRequest&)
{
    Json::Value data = withInventory(empire).data;
    for (const char* field : {"status", "left_time", "item_t", "item_e", "item_r", "credit"})
        data["exped_info"][field] = 0;
    data["exped_info"]["hero"] = Json::arrayValue;
    return data;
}

const Answers kAnswers{{"A02201", expedition}};
} // namespace
