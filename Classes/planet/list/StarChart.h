#pragma once

#include "engine/scene/Node.h"

#include <vector>

/// Where a planet's card stands around the middle of the chart. Beyond the twentieth, columns grow to both sides.
Point chartPlace(int index);
/// How much further apart sideways these places have to lie for cards of this size not to meet.
float chartSpread(const std::vector<Point>& places, Size card);
/// The scale of a planet's picture on its card.
float pictureScale(int size);
/// How much of its bar a building fills; slots count from 0.
float buildingShare(int slot, int level);
