/*
 * Joins the levels of the data file with the server's list into a fixed array, where a line's
 * place is its subtype less one. Slots that no entry fills keep id 0, and callers tell them by
 * that.
 */
#include "research/general/ResearchLine.h"

#include "core/Store.h"
#include "data/Terms.h"

#include <map>

std::string ResearchLine::stepsInWords(const char* between) const
{
    return isFinished() ? term("max") : std::to_string(currentStep) + between + std::to_string(grade);
}

std::string ResearchLine::icon() const
{
    // Levels of one line share an icon: for id 1205 level() is 4, so the path is asked for 1201.
    return Terms::getGResearchIconPath(id - level());
}

std::array<ResearchLine, ResearchLine::kMostLines> researchLines(const pugi::xml_document& levels, int category,
                                                                 const JsonView& list)
{
    std::map<int, pugi::xml_node> byId;
    const std::string wanted = std::to_string(category);
    for (const pugi::xml_node level : levels.child("ResearchData").children("ResearchInfo"))
        if (wanted == level.child_value("Category"))
            byId[numberOf(level, "ID")] = level;

    std::array<ResearchLine, ResearchLine::kMostLines> lines;
    for (const JsonView entry : list) {
        const int id = entry("id").integer();
        // An id of another category isn't in the map; operator[] then gives an empty node.
        const pugi::xml_node level = byId[id];
        const int subtype = numberOf(level, "subtype");
        // The subtype becomes an index, so it must be within 1 to 10. If two entries share one,
        // the later replaces the earlier.
        if (subtype < 1 || subtype > ResearchLine::kMostLines)
            continue;
        lines[subtype - 1] = {
            .id = id,
            .currentStep = entry("cur").integer(),
            .grade = numberOf(level, "Grade"),
            .costAp = entry("cost_ap").number(),
            .powerRequired = numberOf(level, "pointrequired"),
            .name = textOf(level, "NameSub"),
            .description = textOf(level, "Desc"),
            .effect = textOf(level, "EffectIconName") + " " + textOf(level, "DescEffect"),
            .effectIcon = textOf(level, "EffectIcon"),
            .resultName = textOf(level, "Name"),
            .resultText = textOf(level, "DescEffectNext"),
        };
    }
    return lines;
}
