#pragma once

#include "practice/shared/Rivals.h"
#include "practice/world/World.h"
#include "warprocess/WarReplay.h"

// A mode's answer to its battle request: take `ownSide`, add the other side, `fight`, and when it is `won`, change
// what a victory changes. The order is that of `fightBattle`.

constexpr int kPirateRace = 3;

/// The order with the empire's fleets, their heroes and its formation.
Json::Value ownSide(Empire& empire, WarType warType);

/// One fleet of an order, by some percent better than hull and weapon alone, and the hero who leads it (a record like
/// those of the hero list, or with "image", "grade" and "skill_id" alone).
Json::Value orderedFleet(Empire& empire, int slot, int hull, int weapon, int ships, double better = 0);
Json::Value orderedHero(int slot, const Json::Value& hero, int level);

/// A plain hull or weapon by the letter that marks its kind on posters.
int hullOf(const std::string& letter);
int weaponOf(const std::string& letter);

/// One to five fleets of every class and weapon, `percent` as strong as those of the veteran.
void addEnemies(Empire& empire, Json::Value& order, int race, int count, int percent);
/// The hero of the other side's first fleet, by a record of a table with its "image" and "level".
void addCaptain(Json::Value& order, const pugi::xml_node& npc, int64_t skill);
/// A rival's heroes and formation, and fleets of the power that it shows, fitted as well as its level.
void addRival(Empire& empire, Json::Value& order, const Rival& enemy);

/// Takes the action points and fights; the reply's data is the record. Fleets without a "pos" stand where their side's
/// formation puts them. Except in drills and the league, lost ships stay lost and the heroes gain experience. Refused
/// without ships. Tallies "battles" and "wins".
PracticeReply fight(Empire& empire, const Json::Value& order, int64_t actionPoints);
/// For the price that the war room names.
PracticeReply fight(Empire& empire, const Json::Value& order);
/// The same battle, with nothing taken, lost or counted: one between others, or one that is shown again.
PracticeReply fightAside(Empire& empire, const Json::Value& order);
/// False also for a refusal.
bool won(const PracticeReply& reply);
