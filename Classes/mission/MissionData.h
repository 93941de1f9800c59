#pragma once

#include "bases/Reward.h"

#include <pugixml.hpp>

inline constexpr const char* kStoredMissions = "C08000.mission_list";

/// A mission's "status" in replies.
enum MissionStatus { kMissionRunning = 1, kMissionComplete = 2 };
/// Its "category" in the data file.
enum MissionCategory { kNormalMission = 2, kDailyMission = 3, kCommanderMission = 4 };
/// The mission that is done by naming a sponsor.
constexpr int kSponsorMission = 9001;

/// The mission's entry in the data file; empty when there is none.
pugi::xml_node missionEntry(int id);
/// Its "rewards", in their order.
std::vector<Reward> missionRewards(const pugi::xml_node& mission);
