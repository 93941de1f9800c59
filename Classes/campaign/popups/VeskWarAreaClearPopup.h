#pragma once

#include "bases/ResultPopup.h"

/// Announces a cleared zone.
class VeskWarAreaClearPopup : public TapPopup
{
public:
    VeskWarAreaClearPopup() : TapPopup(kTag, 0) {}

    /// Set before it enters.
    std::string zoneName;

    void bind(Binder& layout) override;

private:
    static constexpr int kTag = 87;

    void fill() override;
};
