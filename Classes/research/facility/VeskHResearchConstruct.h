#pragma once

#include "research/facility/HyperPanel.h"
#include "research/facility/VeskHResearchConstructStepOne.h"

#include <pugixml.hpp>

#include <array>

/// The hyper facility while it is built: its picture and ten stages, each started, awaited and collected.
class VeskHResearchConstruct : public HyperPanel
{
public:
    VeskHResearchConstruct();
    void bind(Binder& layout) override;

protected:
    void fill() override;

private:
    void onStageClicked(int stage);
    void askForCosts(int stage);
    void showHResearchConstructInfoPopup(int stage);
    void send_A04302(int stage);
    void showHResearchConstructStepPopup(int stage);
    void refreshFacility();

    pugi::xml_document mStages;
    std::array<Ref<VeskHResearchConstructStepOne>, facility::kStages> mStep;
    Ref<Sprite> mHResearchConstructPic;
};
