#pragma once

#include "practice/world/Empire.h"

/// There is only one of each unique hero.
bool servesAlready(Empire& empire, const Json::Value& hero);
/// False for who serves already; anybody else joins.
bool welcome(Empire& empire, const Json::Value& hero);

/// How many heroes take a slot: on duty or in reserve, which have slots of their own.
int livingIn(Empire& empire, bool reserve);
/// The share that a hero's governing adds to the yields of a planet or the hyper facility, in percent; 0 for nobody.
int governingOf(Empire& empire, int64_t hero);
/// Letters that invite heroes: normal (1), advanced (2) or special (3).
int64_t invitationsOf(Empire& empire, int kind);
