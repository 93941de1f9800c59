#pragma once

#include "practice/world/Empire.h"

/// A survey or an expedition finds a planet, in place of the one that waited.
void findPlanet(Empire& empire);
/// One more planet of the empire's own, at once and for nothing.
void grantPlanet(Empire& empire);
