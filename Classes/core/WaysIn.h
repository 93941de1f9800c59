#pragma once

#include <functional>
#include <string>
#include <vector>

/// How one gets straight to a screen or popup, as a player goes: each feature's `register.cpp` names its own. The
/// player is signed in by then and the main scene is on stage.
void registerWayIn(const std::string& name, std::function<void()> open);
std::vector<std::string> waysIn();
/// The way in that puts the hub on stage; all others start from there.
inline constexpr const char* kHubWayIn = "VeskMainScene";

/// Opens a screen, popup or layout by its class or layout name: on its registered way in, else as it stands.
bool openByName(const std::string& name);
/// Names like this one, for a player who has mistyped.
std::vector<std::string> namesLike(const std::string& name);

/// Registers classes and ways in before the game starts: `static const AtStart kFleets([] { ... });`
struct AtStart {
    explicit AtStart(void (*work)()) { work(); }
};
