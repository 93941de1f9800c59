#pragma once

#include "practice/world/Empire.h"

/// The first of the three items that hyper research yields and upgrades cost.
constexpr int kFirstKnowledge = 103;

/// Whether the empire may use this hull, part or formation: developed in a tree, or by hyper research.
bool isDeveloped(Empire& empire, int64_t id);

/// A figure of a hull, weapon or device as its table has it, with the empire's hyper upgrades.
double developedFigure(Empire& empire, const pugi::xml_node& record, const std::string& field);
/// The same for one `abil_data` of a hyper technology.
double abilityValue(Empire& empire, const pugi::xml_node& ability);
