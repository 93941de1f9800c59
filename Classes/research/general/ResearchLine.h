#pragma once

#include <pugixml.hpp>

#include <array>
#include <cstdint>
#include <string>

class JsonView;

/// Where one line of general research stands: its present level as the data file tells it, and the steps done in it.
struct ResearchLine {
    static constexpr int kMostLines = 10, kHighestLevel = 60;

    int id = 0; ///< of the level; 0 for a line that the server doesn't list
    int currentStep = 0, grade = 0;
    int64_t costAp = 0, powerRequired = 0;
    std::string name, description, effect, effectIcon, resultName, resultText;

    int level() const { return id % 100 - 1; }
    /// The last level has no steps; it counts as one that is done.
    bool isFinished() const { return grade <= 0; }
    int stepsDone() const { return isFinished() ? 1 : currentStep; }
    int stepsNeeded() const { return isFinished() ? 1 : grade; }
    /// "2 / 5", or that there is no more to do.
    std::string stepsInWords(const char* between) const;
    std::string icon() const;
};

/// The lines of a category by their subtype, from the data file and the server's list.
std::array<ResearchLine, ResearchLine::kMostLines> researchLines(const pugi::xml_document& levels, int category,
                                                                 const JsonView& list);
