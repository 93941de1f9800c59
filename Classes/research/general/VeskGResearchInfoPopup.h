/*
 * Declares a popup that needs setData before it enters, because both the drawing and the order
 * read mLine.
 */
#pragma once

#include "bases/Popup.h"
#include "bases/ResearchGate.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"
#include "research/PriceTag.h"
#include "research/general/ResearchLine.h"

class VeskGResearchCat;

/// One level of a line of general research; each press of its button pays for one step.
class VeskGResearchInfoPopup : public Popup
{
public:
    VeskGResearchInfoPopup() : Popup(tags::VeskGResearchInfoPopup, 802) {}

    /// Before it enters.
    void setData(const ResearchLine& line, VeskGResearchCat* panel);

    void bind(Binder& layout) override;
    void onEnter() override;

protected:
    void fill() override;

private:
    void showSteps();
    // Sets only the ring; the texts, the straight bar and the cost belong to showSteps.
    void updateForUI();
    void onButtonResearchClicked();
    void onCloseClicked() { close(); }
    void onStepDone(int step, int steps);
    void takeStep(int step, int steps);
    void showResult();
    void nextStep();

    // Changes while the popup is open: takeStep writes the new counts into it.
    ResearchLine mLine;
    // Doesn't keep the panel alive, so it is tested before each call to the panel.
    Weak<VeskGResearchCat> mOwnerPanel;
    Ref<Button> mButtonResearch;
    Ref<Label> mName, mDesc, mResearchRate, mResearchEffectContent, mResearchLevel;
    Ref<Sprite> mIcon, mResearchEffectIcon;
    Ref<Node> mCurBar, mResearchProgress;
    PriceTag mCost;
    ResearchGate mGate;
};
