#pragma once

#include "bases/ResultPopup.h"

/// Tells that a new level has opened, or that the whole break is cleared.
class VeskBreakMapClearPopup : public ResultPopup
{
public:
    VeskBreakMapClearPopup() : ResultPopup(tags::VeskBreakMapClearPopup) {}
    bool allCleared = false;

    void bind(Binder& layout) override;

private:
    void fill() override;
};
