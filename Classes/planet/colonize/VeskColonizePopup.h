#pragma once

#include "bases/CostRows.h"
#include "bases/Popup.h"
#include "engine/controls/Button.h"
#include "planet/PlanetRecord.h"

class Reply;
class VeskPlanetColonize;

/// Colonizes a new planet, a step with each press, until it is the empire's own.
class VeskColonizePopup : public Popup
{
public:
    VeskColonizePopup();

    Weak<VeskPlanetColonize> owner;
    /// Shows the planet as the new list has it; without it the popup closes.
    void checkPlanet();
    void bind(Binder& layout) override;

private:
    void fill() override;
    void closed() override;
    void fillCosts(const JsonView& step);

    void onButton0Clicked();
    void onCloseClicked() { close(); }
    void onRecv_C03400();
    void takeStep();
    void complete();
    bool hasLostPlanet() const { return indexOfId(newPlanets(), mPlanet.id) < 0; }

    PlanetRecord mPlanet;
    bool mHasChanged = false; // and the panel beneath has not

    Ref<Button> mButton0;
    Ref<Sprite> mPlanetImage, mCPlanetEnvContentIcon;
    Ref<Node> mCPlanetColonizingBar, mResourceNode, mWarningNode;
    Ref<Label> mCPlanetColonizingRate, mCPlanetSizeContent, mCPlanetEnvContent0;
    CostRows mCosts;
    std::array<Ref<Label>, 3> mElementHave;
};
