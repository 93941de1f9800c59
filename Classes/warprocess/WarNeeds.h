#pragma once

#include <json/json.h>

#include <optional>
#include <string>

class Node;
struct WarReplay;

/// The replay's questions to the features that start battles and show their results.
namespace features
{

// League
void setLeagueWarResult(Node* popup, const WarReplay& replay);

// Adventure and break run
std::string exploreEnemyName();
/// The race of the enemies of the chosen stage, when it names one.
std::optional<int> breakStageRace();
void refreshBreakMapOnReturn();

} // namespace features
