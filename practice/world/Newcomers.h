#pragma once

#include <cstdint>

class Empire;

/// A newcomer who has spent elsewhere what this mission of the first steps takes gets it anew, so that nobody is stuck.
void equipFor(Empire& empire, int64_t mission);
