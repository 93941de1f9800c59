/*
 * Answers for the two ways of research: general lines, which rise level by level through paid
 * steps, and trees of technologies, each developed once. Both need enough research power, which is
 * compared but not spent, and then a payment. Progress is kept in "research_lines" and
 * "technologies", and discoveries adds the two up for whoever asks for that measure.
 */
#include "practice/shared/Tally.h"
#include "practice/shared/Technology.h"
#include "practice/world/World.h"

namespace
{
constexpr int kHighestLevel = 60, kFirstAlienTree = 11, kDoubleStepsEvent = 5;
constexpr const char* kTooLittlePower = "9131";

bool lacksPower(Empire& empire, int64_t required)
{
    return empire.info()["user"]["research_power"].asInt64() < required;
}

/// Technologies, and the levels of general research.
int64_t discoveries(Empire& empire)
{
    int64_t count = empire["technologies"].size();
    for (const Json::Value& line : empire["research_lines"])
        count += line["level"].asInt();
    return count;
}

// --- General research. A line is kept under the id of its level 0 ---

int64_t stepPrice(int64_t level)
{
    // Whole division makes the price rise every five levels: 1 for levels 0 to 4, 2 for 5 to 9,
    // and 12 at level 59.
    return 1 + level / 5;
}

PracticeReply lines(Empire& empire, const PracticeRequest&)
{
    Json::Value data;
    data["research_list"] = Json::arrayValue;
    for (const pugi::xml_node& first : empire.tables().file("vqdata_research").children()) {
        // The table has a record for each level, and ids ending in 01 are those of level 0. The
        // others are passed over, so each line is listed once.
        if (number(first, "ID") % 100 != 1)
            continue;
        const Json::Value& line = empire.tree()["research_lines"][text(first, "ID")];
        Json::Value entry;
        // Leads to the record of the current level: a line that starts at 301 and has reached
        // level 4 is told as 305. A line not begun reads as level 0 with no steps.
        entry["id"] = whole(number(first, "ID") + line["level"].asInt());
        entry["cur"] = line["steps"].asInt();
        entry["cost_ap"] = whole(stepPrice(line["level"].asInt()));
        data["research_list"].append(entry);
    }
    return data;
}

PracticeReply step(Empire& empire, const PracticeRequest& request)
{
    const pugi::xml_node record = empire.tables().record("vqdata_research", request.number("rid"));
    if (!record)
        return PracticeReply::refuse(refusal::kGone);
    // The reverse of what `lines` tells: record 305 means level 4 of the line kept under 301.
    const int64_t level = number(record, "ID") % 100 - 1;
    Json::Value& line = empire["research_lines"][std::to_string(number(record, "ID") - level)];
    // Only the record of the level just reached may be worked on, so an outdated or skipping
    // request is refused; the highest level has nothing above it.
    if (level != line["level"].asInt() || level == kHighestLevel)
        return PracticeReply::refuse(refusal::kNotPossible);
    if (lacksPower(empire, number(record, "pointrequired")))
        return PracticeReply::refuse(kTooLittlePower);
    if (const std::string missing = empire.pay({.ap = stepPrice(level)}); !missing.empty())
        return PracticeReply::refuse(missing);

    Json::Value data;
    // The answer takes the count before a rise in level lowers it, so it may reach or pass the
    // "Grade" sent beside it.
    data["step"] = line["steps"] = line["steps"].asInt() + (empire.dailyEvent(kDoubleStepsEvent) ? 2 : 1);
    data["step2"] = whole(number(record, "Grade"));
    // With a Grade of 5 and 4 steps done, a double step makes 6: the level rises and 1 step stays.
    if (line["steps"].asInt() >= number(record, "Grade")) {
        line["level"] = whole(level + 1);
        line["steps"] = whole(line["steps"].asInt() - number(record, "Grade")); // half of one may be left over
    }
    empire.gainFame(10);
    return data;
}

// --- The trees ---

PracticeReply technologies(Empire& empire, const PracticeRequest&)
{
    Json::Value data;
    data["id_list"] = empire["technologies"];
    data["inventory"] = empire["C14000"]["inventory"];
    return data;
}

/// A root, or one of whose predecessors is developed; an alien technology waits only for its "preitem".
bool isOpen(Empire& empire, const pugi::xml_node& tech)
{
    if (number(tech, "show") >= kFirstAlienTree)
        return !number(tech, "preitem") || isDeveloped(empire, number(tech, "preitem"));
    bool isRoot = true;
    for (const pugi::xml_node& earlier : tech.parent().children()) {
        // The links point forwards, so predecessors are found by searching the siblings for those
        // that name this one as next.
        if (number(earlier, "next1") != number(tech, "ID") && number(earlier, "next2") != number(tech, "ID"))
            continue;
        if (isDeveloped(empire, number(earlier, "ID")))
            return true;
        // A predecessor exists, so this is no root; one of the others may still open it.
        isRoot = false;
    }
    return isRoot;
}

// Checks that cost nothing come first, and the payment is last. As a developed technology is
// refused, its id enters the list once.
PracticeReply develop(Empire& empire, const PracticeRequest& request)
{
    const pugi::xml_node tech = empire.tables().record("vqdata_technology", request.number("r_id"));
    if (!tech || isDeveloped(empire, number(tech, "ID")))
        return PracticeReply::refuse(refusal::kNotPossible);
    if (!isOpen(empire, tech))
        return PracticeReply::refuse("9132");
    if (lacksPower(empire, number(tech, "rprequired")))
        return PracticeReply::refuse(kTooLittlePower);
    // The price is the record's resources together with the item it requires.
    const std::string missing =
        empire.pay(resourcesOf(tech, number(tech, "itemrequired"), number(tech, "itemrequired_num")));
    if (!missing.empty())
        return PracticeReply::refuse(missing);
    empire["technologies"].append(whole(number(tech, "ID")));
    empire.gainFame(10 * number(tech, "ap"));
    return {};
}

const Measures kResearchMeasures{{"discoveries", discoveries}};
const Answers kResearchAnswers{{"A04100", lines}, {"A04200", step}, {"A04101", technologies}, {"A04103", develop}};
} // namespace
