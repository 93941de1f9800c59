#pragma once

#include "core/AtStart.h"
#include "engine/objects/Object.h"
#include "practice/world/World.h"

#include <functional>
#include <map>
#include <string>
#include <vector>

/// How one gets straight to a screen or popup, as a player goes: each feature names its own in a file here. The
/// player is signed in by then and the main scene is on stage.
void registerWayIn(const std::string& name, std::function<void()> open);
std::vector<std::string> waysIn();
/// The way in that puts the hub on stage; all others start from there.
inline constexpr const char* kHubWayIn = "VeskMainScene";

/// Opens a screen, popup or layout by its class or layout name: on its registered way in, else as it stands.
bool openByName(const std::string& name);
/// No step of a way is left to take. One whose next button never shows, which the log tells, doesn't arrive.
bool hasArrived();
/// Names like this one, for a player who has mistyped.
std::vector<std::string> namesLike(const std::string& name);

/// The galaxy that ways in prepare.
void setWorldOfWaysIn(World* world);
/// Changes the signed-in empire in the practice galaxy, for a screen that needs a level, an event or a phase to be seen
/// at all. The game hears of it with the next reply; `afterStatus` fetches one.
void prepareEmpire(const std::function<void(Empire&)>& change);
/// The processor's milliseconds for all such changes so far, which are not the game's.
double timeSpentPreparing();
/// Asks for the empire's status, then goes on.
void afterStatus(std::function<void()> step);
/// Once the scene that was just asked for is on stage.
void inNextScene(std::function<void()> step);
/// As soon as something of this name is on stage, no reply is awaited and touches are on.
void whenShown(const std::string& name, std::function<void()> step);
/// Names of buttons or handlers.
using Presses = std::vector<std::string>;
/// Presses one after the other, each as soon as a player could.
void pressInTurn(Presses names);

/// Names the owner of a layout with names or handlers that no class in it takes.
using MakeOwner = std::function<Object*()>;
std::map<std::string, MakeOwner>& layoutOwners();
template <class Owner> void registerLayoutOwner(const std::string& layout)
{
    enterOnce(layoutOwners(), layout, MakeOwner([] { return create<Owner>(); }));
}
