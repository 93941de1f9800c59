#pragma once

#include "engine/drawing/Label.h"

#include <cstdint>

class Binder;

/// The research power that something asks for beside the empire's own, as the layout template "research-gate" lays it
/// out. Each label may be absent.
class ResearchGate
{
public:
    enum Style { kPlain, kInBrackets };

    void bind(Binder& layout);
    /// True when the empire has enough; else the figure is red and the warning shows.
    bool show(int64_t required, Style style = kPlain);

private:
    Ref<Label> mResearchPointRequiredMsg, mResearchPointOver, mWarning;
    Color mUsual;
};
