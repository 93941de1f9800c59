#pragma once

#include "engine/scene/Node.h"

/// Where a planet's card stands around the middle of the chart. Beyond the twentieth, columns grow to both sides.
Point chartPlace(int index);
/// The scale of a planet's picture on its card.
float pictureScale(int size);
/// How much of its bar a building fills; slots count from 0.
float buildingShare(int slot, int level);
