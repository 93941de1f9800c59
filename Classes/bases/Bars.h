#pragma once

#include <cstdint>

class Node;

// Layouts take a bar from the template "bar".

/// Between 0 and 1; 0 for a whole of 0 or less.
float shareOf(double part, double whole);
/// As high as its frame, which is the parent unless another is given, and as wide as its share of it; an empty one is
/// hidden.
void setBar(Node* bar, double part, double whole, const Node* frame = nullptr);

/// Where the bar of a gain begins: behind the one of what was there before, or at the left edge, beneath it.
enum class GainFrom { HeldBar, Edge };
/// Experience towards the next level, whose gain grows in within a second. `before` is below 0 when the gain has led
/// into this level.
void setGainBar(Node* heldBar, Node* gainBar, int64_t before, int64_t gain, int64_t needed,
                GainFrom from = GainFrom::HeldBar);
