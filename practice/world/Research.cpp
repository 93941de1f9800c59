#include "practice/world/World.h"

/// Each line of research stands at one of its levels; the steps done in it are kept under the level's id.
static PracticeReply lines(Empire& empire, const PracticeRequest&)
{
    Json::Value data;
    data["research_list"] = Json::arrayValue;
    int64_t line = 0;
    for (const pugi::xml_node& level : empire.tables().file("vqdata_research").children()) {
        const int64_t id = number(level, "ID");
        const int done = empire["research"][std::to_string(id)].asInt();
        const pugi::xml_node next = level.next_sibling();
        const bool last = !next || number(next, "ID") / 100 != id / 100;
        if (id / 100 == line || (done >= number(level, "Grade") && !last))
            continue;
        line = id / 100;
        Json::Value entry;
        entry["id"] = static_cast<Json::Int64>(id);
        entry["cur"] = done;
        entry["cost_ap"] = static_cast<Json::Int64>(id % 100);
        data["research_list"].append(entry);
    }
    return data;
}

static PracticeReply step(Empire& empire, const PracticeRequest& request)
{
    const pugi::xml_node level = empire.tables().record("vqdata_research", request.number("rid"));
    if (!level)
        return PracticeReply::refuse("101");
    Json::Value& done = empire["research"][text(level, "ID")];
    if (done.asInt() >= number(level, "Grade"))
        return PracticeReply::refuse("105");
    if (empire.info()["user"]["research_power"].asInt64() < number(level, "pointrequired"))
        return PracticeReply::refuse("120");
    const std::string missing = empire.pay({.ap = number(level, "ID") % 100});
    if (!missing.empty())
        return PracticeReply::refuse(missing);
    done = done.asInt() + 1;
    empire["C01200"]["step2"] = empire["C01200"]["step2"].asInt() + 1;
    empire.gainFame(10);
    Json::Value data;
    data["step"] = done;
    data["step2"] = static_cast<Json::Int64>(number(level, "Grade"));
    return data;
}

static const Answers kAnswers{
    {"A04100", lines},
    {"A04200", step},
};
