#pragma once

#include "research/facility/HyperPanel.h"

/// Introduces the hyper facility, once for each empire on this device.
class VeskHResearchConstructBefore : public HyperPanel
{
public:
    static bool wasPassed();
    void bind(Binder& layout) override;

private:
    void onConstructButtonClicked();
};
