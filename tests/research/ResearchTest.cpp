/*
 * Plays through the research menus, the technology trees and their popups, with refusals,
 * shortages and changed empires fed in from the simulated server. Tests find a tree node by its
 * technology id, press its card and compare the popup and the node states with what the server
 * knows. Changes to the empire or to a reply are made before the request that is to bring them.
 * One test checks the data tables themselves against the trees built from them, and the last one
 * runs the same way to the shop and back for several popups.
 */
#include "core/Offers.h"
#include "core/Openers.h"
#include "core/Popups.h"
#include "core/Requests.h"
#include "core/Store.h"
#include "data/DataFiles.h"
#include "data/DataText.h"
#include "data/Terms.h"
#include "engine/services/Log.h"
#include "research/VeskResearchScene.h"
#include "research/tree/TechNode.h"
#include "tests/support/Game.h"

#include <set>

namespace
{
class ResearchTest : public GameTest
{
protected:
    // The cast is to a reference, so a running scene of another kind throws std::bad_cast instead
    // of giving a wrong mode.
    int mode() const { return dynamic_cast<VeskResearchScene&>(*runningScene()).mode(); }
    // Null when the tree on show has no node of that id. Callers that dereference the result must
    // have opened the right tree first.
    TechNode* node(int id) const
    {
        TechNode* found = nullptr;
        eachNode(runningScene(), [&](Node* one) {
            if (auto* tech = dynamic_cast<TechNode*>(one); tech && tech->techId() == id)
                found = tech;
        });
        return found;
    }
    void openTechnology(int id)
    {
        press(node(id), "mCardButton");
        settle();
    }
    bool fleetsCanFit(const std::string& request, const std::string& list, int id)
    {
        // Asks the simulated world directly, past the client, so the result tells what the server
        // holds and not what a scene has kept.
        const Json::Value reply = json(server.world().answer({.id = request, .fields = {{"eid", "1001"}}}));
        for (const JsonView entry : JsonView(reply)("data")(list))
            if (entry("id").integer() == id)
                return true;
        return false;
    }
};
} // namespace

TEST_F(ResearchTest, BackLeadsToTheMenuOfItsSideAndARefusalChangesNoMode)
{
    open("VeskGResearchCat");
    back();
    EXPECT_EQ(mode(), VeskResearchScene::kGeneralMenu);
    tap("mTab");
    server.refuse("A04101", "105");
    tap("onResearch3Clicked");
    back(); // the error
    EXPECT_EQ(mode(), VeskResearchScene::kTechnologyMenu);
    EXPECT_TRUE(shown("mTab2"));

    server.forget("A04101");
    tap("onResearch3Clicked");
    // Drops the request of the menu tap, so that the next list belongs to mResearch3 alone: the
    // tree is drawn from what has already been fetched.
    server.newRequests();
    tap("mResearch3");
    EXPECT_EQ(server.newRequests(), Requests{});
    EXPECT_TRUE(node(3101));
    EXPECT_FALSE(shown("mTab2"));
    back();
    back();
    // The list was last emptied before the two steps back, so it covers both, and one request is
    // all they may send.
    EXPECT_EQ(server.newRequests(), Requests{"A01200"});
}

TEST_F(ResearchTest, StepsRefreshInPlaceAndTheLastOneBringsTheNextLevel)
{
    open("VeskGResearchInfoPopup");
    // Kept so that the finished level can be measured as a gain of one, whatever the count was at
    // the start.
    const int discoveries = store("C01200.step2").integer();
    server.newRequests();
    tap("mButtonResearch");
    EXPECT_EQ(text("mResearchRate"), "4/6");
    EXPECT_EQ(text("VeskGResearchItem/mProgress"), "4 / 6");
    tap("mButtonResearch");
    tap("mButtonResearch");
    EXPECT_TRUE(says("Trade Routes, level 15"));
    EXPECT_EQ(store("C01200.step2").integer(), discoveries + 1);
    tap("mConfirmButton");
    // Two fetches in the whole test against three steps: a step that does not finish the level
    // updates the popup and the list behind it without asking for the list again.
    EXPECT_EQ(server.count("A04100"), 2);
    EXPECT_EQ(text("VeskGResearchItem/mLevel"), "15");
}

TEST_F(ResearchTest, TheHighestLevelOffersNoStep)
{
    enterHub();
    changeEmpire([](Empire& empire) {
        // One step away from level 60, with ample power, so that at the end it is the level and
        // not a shortage that disables the button. This has to be in place before the popup is
        // opened and fetches it.
        empire["research_lines"]["10101"] = json(R"({"level": 59, "steps": 16})");
        empire.info()["user"]["research_power"] = 100000;
    });
    open("VeskGResearchInfoPopup");
    tap("mButtonResearch");
    tap("mConfirmButton");
    EXPECT_EQ(text("VeskGResearchItem/mLevel"), "60");
    EXPECT_EQ(text("VeskGResearchItem/mProgress"), term("max"));
    tap("mButtonGResearch");
    EXPECT_FALSE(enabled("mButtonResearch"));
}

TEST_F(ResearchTest, ResearchPowerAndItemsGateTheButton)
{
    open("VeskTResearchCatShips");
    // The exact price comes first, then one too little of either part: 1919 power or 59 medals is
    // enough to refuse.
    const struct {
        int power, medals;
        bool allowed;
    } kCases[] = {{1920, 60, true}, {1919, 60, false}, {1920, 59, false}};
    for (const auto& [power, medals, allowed] : kCases) {
        // The lambda takes copies because it runs later, when the server answers. It must be set
        // before the card is pressed, as the popup judges by that answer.
        server.change("A14000", [=](Json::Value& body) {
            body["info"]["user"]["research_power"] = power;
            body["data"] = json(format(R"({"inventory": [{"id": 102, "number": %d}]})", medals));
        });
        openTechnology(1305);
        EXPECT_EQ(enabled("mButtonTechResearch"), allowed);
        // Too little power swaps the cost for the warning, while too few medals disable the button
        // and leave the cost on view.
        EXPECT_EQ(shown("mWarning"), power < 1920);
        EXPECT_EQ(shown("mTechCost"), power >= 1920);
        back();
    }
}

TEST_F(ResearchTest, WhatIsDevelopedOpensItsSuccessorAndCanBeFitted)
{
    open("VeskTResearchCat");
    // Asked before and after, so that the later yes is due to the development and not to something
    // the fleets could fit anyway.
    EXPECT_FALSE(fleetsCanFit("A05200", "weapon_list", 2104));
    EXPECT_EQ(node(2105)->status(), TechTree::kLocked);
    tap(findNamed(node(2104), "mIcon"));
    tap("mButtonTechResearch");
    tap("mConfirmButton");
    EXPECT_EQ(node(2105)->status(), TechTree::kOpen);
    EXPECT_TRUE(fleetsCanFit("A05200", "weapon_list", 2104));

    // Opened once more, a finished technology still shows its figures, but no price and no usable
    // button.
    openTechnology(2104);
    EXPECT_EQ(text("mCompare1/mNum"), "6,000");
    EXPECT_FALSE(shown("mResourceNode"));
    EXPECT_FALSE(enabled("mButtonTechResearch"));
}

TEST_F(ResearchTest, ARefusalGivesTheButtonBackAndAFailedRefreshLeavesNoPopup)
{
    open("VeskSResearchInfoPopup");
    server.refuse("A04103", "105");
    tap("mButtonTechResearch");
    back();
    EXPECT_FALSE(enabled("mButtonTechResearch"));
    // Right after the refusal the button is still off. The taps below work only because some
    // seconds have passed.
    wait(5);
    // An empty object is enough for the development to succeed. The refusal moves on to A04101, so
    // that now the refresh behind the success popup fails.
    server.reply("A04103", Json::objectValue);
    server.refuse("A04101", "105");
    tap("mButtonTechResearch");
    tap("mConfirmButton");
    back();
    EXPECT_FALSE(popups().hasPopup());
}

TEST_F(ResearchTest, AnAlienTreeOpenedFromElsewhereShowsWhatItsOpenerHasFetched)
{
    enterHub();
    // The opener fetches first and the list is emptied afterwards, so a request sent by the pushed
    // scene itself would show up in the check.
    requestTechnologies({});
    settle();
    server.newRequests();
    pushFeatureScene("VeskResearchScene", {.mode = VeskResearchScene::kAlienWeapons});
    wait(1);
    settle();
    EXPECT_EQ(server.newRequests(), Requests{});
    EXPECT_FALSE(findNamed(node(2451), "mIcon")->isShown());
    openTechnology(2452);
    EXPECT_EQ(text("mButtonTechResearch"), "Earlier one first");
    EXPECT_FALSE(enabled("mButtonTechResearch"));
    back();

    // The icon of 2451 was hidden above. It is looked at again only after the item has been added
    // and 2152 developed, when the scene has taken in the new state.
    changeEmpire([](Empire& empire) { empire.addItem(903, 1); });
    openTechnology(2152);
    tap("mButtonTechResearch");
    tap("mConfirmButton");
    EXPECT_EQ(node(2152)->status(), TechTree::kDone);
    EXPECT_TRUE(findNamed(node(2451), "mIcon")->isShown());
}

TEST_F(ResearchTest, EveryHullPartAndFormationHasAPlaceOfItsOwnInATree)
{
    load();
    pugi::xml_document trees, hyper, table;
    loadXmlDoc(trees, "vqdata_technology.xml");
    loadXmlDoc(hyper, "vqdata_hyper_tech.xml");
    std::set<int> known;
    for (const pugi::xml_node tech : hyper.first_child())
        known.insert(numberOf(tech, "ID"));
    // Counts through the tree ids, so those from kBeam to kAlienDevice have to be consecutive.
    for (int id = TechTree::kBeam; id <= TechTree::kAlienDevice; ++id) {
        const TechTree tree(trees, id);
        std::set<std::pair<int, int>> places;
        for (const auto& [techId, tech] : tree.table()) {
            known.insert(techId);
            // emplace reports false for a column and row already taken, so two nodes in one place
            // fail here.
            EXPECT_TRUE(places.emplace(tech.column, tech.row).second) << techId;
            // A successor stands one column to the right: next1 in the same row, next2 one row
            // lower, or two under a long bent arrow. at() throws when the successor is not in this
            // tree.
            const auto reaches = [&](int next, int rows) {
                const auto& target = tree.table().at(next);
                return target.column == tech.column + 1 && target.row == tech.row + rows;
            };
            EXPECT_TRUE(!tech.next1 || reaches(tech.next1, 0)) << techId;
            EXPECT_TRUE(!tech.next2 || reaches(tech.next2, tree.arrowsOf(tech).longBent ? 2 : 1)) << techId;
        }
    }
    for (const std::string name : {"ship", "weapon", "engine", "armor", "device", "formation"}) {
        loadXmlDoc(table, "vqdata_" + name + ".xml");
        // The tables spell the field in two ways. The sum gives whichever is present, provided
        // that an absent one reads as zero.
        for (const pugi::xml_node part : table.first_child())
            EXPECT_TRUE(known.contains(numberOf(part, "ID") + numberOf(part, "id")))
                << part.first_child().child_value();
    }
}

/// A way in to a popup, and the button of it whose request finds the treasury empty.
struct Shortage {
    const char *popup, *button, *request;
};

class ResearchShortageTest : public GameTest, public testing::WithParamInterface<Shortage>
{
};

TEST_P(ResearchShortageTest, ThePopupIsBackOnceAfterTheShop)
{
    const auto [popup, button, request] = GetParam();
    open(popup);
    server.refuse(request, "108");
    tap(button);
    tap("Popup2Full/mButton0");
    ASSERT_TRUE(offers().inShop);
    // The research scene may be one or two steps behind the shop. The loop stops on reaching it,
    // since a further press would close the popup that is to be checked.
    for (int presses = 0; presses < 2 && !dynamic_cast<VeskResearchScene*>(runningScene()); ++presses)
        back();
    wait(1);
    settle();
    ASSERT_TRUE(shown(button));
    // Being shown is not enough: an empty reason means that the button can really be tapped, with
    // nothing lying over it.
    EXPECT_EQ(whyUntouchable(find(button)), "");
    EXPECT_FALSE(offers().inShop);
    // A single press has to clear everything; a popup restored twice would leave one behind.
    back();
    EXPECT_FALSE(popups().hasPopup());
}

// The last argument names a case after its popup. GoogleTest demands distinct names of letters,
// digits or underscores, so a second case for the same popup needs another naming.
INSTANTIATE_TEST_SUITE_P(Research, ResearchShortageTest,
                         testing::Values(Shortage{"VeskGResearchInfoPopup", "mButtonResearch", "A04200"},
                                         Shortage{"VeskAResearchInfoPopup", "mButtonTechResearch", "A04103"},
                                         Shortage{"VeskSResearchInfoPopup", "mButtonTechResearch", "A04103"},
                                         Shortage{"VeskHResearchConstructInfoPopup", "mButtonConstruct", "A04302"},
                                         Shortage{"VeskHResearchInfoPopup", "onButtonResearchClicked", "A04304"}),
                         [](const auto& info) { return info.param.popup; });
