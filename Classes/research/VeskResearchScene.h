#pragma once

#include "bases/FeatureScene.h"

#include <array>

class VeskHResearchHelpPopup;

/// Holds every research screen under three tabs: the technology trees, general research and hyper research.
class VeskResearchScene : public FeatureScene
{
public:
    enum Mode {
        kTechnologyMenu = 0,
        kGeneralMenu = 1,
        kBuildingLines = 2,
        kWeaponLines = 3,
        kShipLines = 4,
        kWeaponTrees = 6, // to 9
        kShipTrees = 10,  // to 13
        kFormationTree = 14,
        kAlienWeapons = 15,
        kAlienDevices = 16,
        kHyperImpossible = 17,
        kHyperIntroduction = 18,
        kHyperConstruction = 19,
        kHyperIdle = 20,
        kHyperRunning = 21,
        kHyperDone = 22,
    };

    VeskResearchScene();

    /// A category of general research or a tree, once its state has come.
    void fetchThenShow(int mode);
    void send_A04301();
    /// The panel for the stored state of the facility.
    void goHyperResearch();
    VeskHResearchHelpPopup* showHResearchHelpPopup(Node* owner);

    void open(const SceneOpening& opening) override;
    void updateTab() override;
    void goBack() override;
    void bind(Binder& layout) override;

protected:
    Node* makePage(int mode) override;
    void fill() override;
    void appeared() override;

private:
    void onTabClicked() { showPage(kTechnologyMenu); }
    void onTab2Clicked() { showPage(kGeneralMenu); }
    void onTab3Clicked() { send_A04301(); }

    Ref<Button> mTab, mTab2, mTab3;
    bool mOpenHyperOnAppear = false;
};
