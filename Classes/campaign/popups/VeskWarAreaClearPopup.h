#pragma once

#include "bases/ResultPopup.h"

/// Announces a cleared zone.
class VeskWarAreaClearPopup : public ResultPopup
{
public:
    VeskWarAreaClearPopup() : ResultPopup(tags::VeskWarAreaClearPopup) {}

    /// Set before it enters.
    std::string zoneName;

    void bind(Binder& layout) override;

private:
    void fill() override;
};
