#pragma once

#include <json/json.h>

#include <optional>
#include <string>

class Node;

/// What the replay asks of the features that start battles and show their results.
namespace features
{

// League
void setLeagueWarResult(Node* popup, const Json::Value& opponent, bool defenceReplay);

// Adventure and break run
std::string exploreEnemyName();
/// Of the enemies of the chosen stage, when it names one.
std::optional<int> breakStageRace();
void refreshBreakMapOnReturn();

} // namespace features
