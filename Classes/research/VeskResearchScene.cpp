/*
 * Maps the mode of the research scene to a panel, its title and its subject, and fetches the state
 * a panel needs before showing it. The table kPanels drives this: makePage reads layout and
 * subject from it, updateTab the title. Categories and trees go through fetchThenShow, while hyper
 * research first asks for the facility and then derives the mode from the stored step. A new mode
 * therefore needs a row in the table, and a hyper mode also a case in hyperModeOf.
 */
#include "research/VeskResearchScene.h"

#include "bases/Tabs.h"
#include "core/Features.h"
#include "core/Popups.h"
#include "core/Requests.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "research/ResearchRecord.h"
#include "research/ResearchRequests.h"
#include "research/facility/FacilityRules.h"
#include "research/facility/VeskHResearchConstructBefore.h"
#include "research/general/VeskGResearchCat.h"
#include "research/hyper/VeskHResearchHelpPopup.h"
#include "research/tree/TechTreePanel.h"

namespace
{
using Modes = VeskResearchScene;
constexpr int kView = 800;
constexpr int kMenuScreen = 201, kGeneralTabGuide = 205;

// One row covers a closed range of modes that share a layout and a title; a single mode has the
// same first and last.
struct Panel {
    int first, last; // modes
    const char* layout;
    const char* title; // null: the tabs show
    int subject;       // the category or tree of the first mode
};
// The ranges do not overlap, so the order of the rows does not matter. Mode 5 has no row.
constexpr Panel kPanels[] = {
    {Modes::kTechnologyMenu, Modes::kTechnologyMenu, "VeskTResearchMain", nullptr, 0},
    {Modes::kGeneralMenu, Modes::kGeneralMenu, "VeskGResearchMain", nullptr, 0},
    {Modes::kBuildingLines, Modes::kBuildingLines, "VeskGResearchCat", "research_building", 1},
    {Modes::kWeaponLines, Modes::kWeaponLines, "VeskGResearchCat", "research_weapon", 2},
    {Modes::kShipLines, Modes::kShipLines, "VeskGResearchCat", "research_ship", 3},
    {Modes::kWeaponTrees, Modes::kShipTrees - 1, "VeskTResearchCatNew", "title_tech_weapon", TechTree::kBeam},
    {Modes::kShipTrees, Modes::kFormationTree - 1, "VeskTResearchCatNew", "title_tech_ship", TechTree::kHull},
    {Modes::kFormationTree, Modes::kFormationTree, "VeskTResearchCatNew", "title_formation", TechTree::kFormation},
    {Modes::kAlienWeapons, Modes::kAlienDevices, "VeskAResearchCatNew", "title_alien_tech", TechTree::kAlienWeapon},
    {Modes::kHyperImpossible, Modes::kHyperImpossible, "VeskHResearchImpossible", nullptr, 0},
    {Modes::kHyperIntroduction, Modes::kHyperIntroduction, "VeskHResearchConstructBefore", nullptr, 0},
    {Modes::kHyperConstruction, Modes::kHyperConstruction, "VeskHResearchConstruct", nullptr, 0},
    {Modes::kHyperIdle, Modes::kHyperDone, "VeskHResearch", nullptr, 0},
};

const Panel* panelOf(int mode)
{
    for (const Panel& panel : kPanels)
        if (mode >= panel.first && mode <= panel.last)
            return &panel;
    // Callers must expect null: makePage then makes no page, and updateTab shows the back button
    // and leaves the tabs as they are.
    return nullptr;
}

bool isCategory(int mode)
{
    return mode >= Modes::kBuildingLines && mode <= Modes::kShipLines;
}

/// `otherwise` for a step that means nothing.
int hyperModeOf(int step, int otherwise)
{
    switch (step) {
    case facility::kUnavailable:
        return Modes::kHyperImpossible;
    case facility::kNotBegun:
        // Until construction has begun, the introduction comes first; once it was passed, the
        // construction panel opens directly.
        return VeskHResearchConstructBefore::wasPassed() ? Modes::kHyperConstruction : Modes::kHyperIntroduction;
    case facility::kIdle:
        return Modes::kHyperIdle;
    case facility::kRunning:
        return Modes::kHyperRunning;
    case facility::kRunEnded:
        return Modes::kHyperDone;
    default:
        // The steps strictly between not begun and idle are stages of construction. Any other
        // unknown step keeps the mode the caller handed in.
        return step > facility::kNotBegun && step < facility::kIdle ? Modes::kHyperConstruction : otherwise;
    }
}
} // namespace

VeskResearchScene::VeskResearchScene() : FeatureScene("ccb/research/VeskResearchHyper", kView) {}

void VeskResearchScene::bind(Binder& layout)
{
    FeatureScene::bind(layout);
    BIND(layout, mTab, mTab2, mTab3);
    layout.button("onTabClicked", this, &VeskResearchScene::onTabClicked);
    layout.button("onTab2Clicked", this, &VeskResearchScene::onTab2Clicked);
    layout.button("onTab3Clicked", this, &VeskResearchScene::onTab3Clicked);
}

void VeskResearchScene::open(const SceneOpening& opening)
{
    FeatureScene::open(opening);
    // Only noted here; the request waits for appeared.
    mOpenHyperOnAppear = opening.hyperResearch;
}

void VeskResearchScene::fill()
{
    features::tagForTutorial(mTab2, kMenuScreen, kGeneralTabGuide, -1);
}

void VeskResearchScene::appeared()
{
    // The exchange clears the wish as it is read, so appearing again does not reopen hyper
    // research.
    if (std::exchange(mOpenHyperOnAppear, false))
        send_A04301();
}

// --- Panels ---

Node* VeskResearchScene::makePage(int mode)
{
    const Panel* panel = panelOf(mode);
    if (!panel)
        return nullptr;
    Node* page = readLayout(std::string("ccb/research/") + panel->layout);
    // The offset within the row picks the subject: weapon trees start at mode 6, so mode 8 gives
    // TechTree::kBeam + 2. Weapon lines, mode 3, give 2 + 3 - 3 = 2.
    const int subject = panel->subject + mode - panel->first;
    // The subject must be set before the page is returned. Both casts yield null for other kinds
    // of page, and for a layout that could not be read, so neither needs a check of its own.
    if (auto* lines = dynamic_cast<VeskGResearchCat*>(page))
        lines->category = subject;
    if (auto* tree = dynamic_cast<TechTreePanel*>(page))
        tree->treeId = subject;
    return page;
}

void VeskResearchScene::updateTab()
{
    const Panel* panel = panelOf(mode());
    showBack(!panel || panel->title);
    if (!panel)
        return;
    showSubTitle(panel->title ? term(panel->title) : "", {mTab, mTab2, mTab3});
    // Modes 0 and 1 are their own tab; the hyper modes from 17 on all fall to tab 2. Modes 2 to 16
    // would do so too, but those in the table have a title instead of the tabs.
    chooseTab({mTab.get(), mTab2.get(), mTab3.get()}, std::min(mode(), 2));
}

void VeskResearchScene::goBack()
{
    // Building, weapon and ship lines return to the general menu; trees and all other modes go to
    // the technology menu.
    showPage(isCategory(mode()) ? kGeneralMenu : kTechnologyMenu);
}

void VeskResearchScene::fetchThenShow(int mode)
{
    // The two groups live on different server states: the categories need the research lines, all
    // other modes the technologies.
    requestPage(mode, isCategory(mode) ? requestResearchLines : requestTechnologies);
}

// --- Hyper research ---

void VeskResearchScene::send_A04301()
{
    requestFacility({this, &VeskResearchScene::goHyperResearch});
}

void VeskResearchScene::goHyperResearch()
{
    // The current mode is the fallback, so a step without a meaning leaves the player on the same
    // panel.
    showPage(hyperModeOf(facility::step(), mode()));
}

VeskHResearchHelpPopup* VeskResearchScene::showHResearchHelpPopup(Node* owner)
{
    auto* popup = readLayout<VeskHResearchHelpPopup>("ccb/research/VeskHResearchHelpPopup", owner);
    if (!popup)
        return nullptr;
    popups().addModalPopup(popup);
    popup->arrangeContents(0, 0);
    return popup;
}
