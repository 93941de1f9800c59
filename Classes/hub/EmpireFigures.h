#pragma once

#include "core/Store.h"

#include <string>

class Node;

/// How far the empire has come from its level to the next.
struct FameProgress {
    int64_t earned = 0, needed = 0;
    bool atTop = false;

    /// Reads the record "info.level".
    explicit FameProgress(const JsonView& level);
    /// 1 at the highest level; 0 for a level that spans no fame.
    float ratio() const;
    /// Both numbers with this between them, or "max".
    std::string text(const char* between) const;
};

/// A booster's gauge: the share of a week, in whole per cent.
int boosterPercent(int64_t secondsLeft);

/// A long name or a great fortune is drawn smaller rather than over its parent's right edge.
void shrinkToFit(Node* label);
