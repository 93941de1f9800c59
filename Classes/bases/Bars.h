#pragma once

#include <cstdint>

class Node;

// A bar is measured against its parent's size. Layouts take it from the template "bar".

/// Between 0 and 1; 0 for a whole of 0 or less.
float shareOf(double part, double whole);
/// Begins at the parent's left edge, as high as the parent; an empty bar is hidden.
void setBar(Node* bar, double part, double whole);
/// Experience towards the next level: one bar holds what was there before, and behind it the gain grows in within a
/// second. `before` is below 0 when the gain has led into this level.
void setGainBar(Node* heldBar, Node* gainBar, int64_t before, int64_t gain, int64_t needed);
