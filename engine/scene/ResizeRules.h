#pragma once

#include "engine/scene/Geometry.h"

class Node;

/// Gives a node another size and lets its subtree go along: what a layout hung on a side, a middle or a share of its
/// parent keeps hanging there, and what code made as large as its parent stays so. Everything moves by the difference
/// only, so what code and actions have done to it is kept.
void refit(Node& node, Size size);
