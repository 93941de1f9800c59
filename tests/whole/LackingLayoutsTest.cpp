#include "bases/FeatureScene.h"
#include "engine/layouts/LayoutReader.h"
#include "start/screens/WaysIn.h"
#include "tests/support/ChosenWays.h"
#include "tests/support/Fork.h"
#include "tests/whole/Places.h"

#include <random>

namespace
{

/// Layouts as a damaged or foreign package brings them: members are missing.
class LackingLayoutsTest : public GameTest, public testing::WithParamInterface<int>
{
protected:
    /// Changes the layouts in the cache, which every screen reads from.
    static void eachElement(const std::function<void(LayoutElement&)>& change)
    {
        for (const std::string& layout : shippedLayouts())
            if (const auto root = layoutFile(layout))
                eachElement(const_cast<LayoutElement&>(*root), change);
    }
    static void eachElement(LayoutElement& element, const std::function<void(LayoutElement&)>& change)
    {
        change(element);
        for (LayoutElement& child : element.children)
            eachElement(child, change);
    }

    /// The member stands in its place, but no class finds it. `kept`: the share of those that stay.
    static void takeMembers(double kept)
    {
        static std::minstd_rand chance; // the same in each copy of this process
        eachElement([kept](LayoutElement& element) {
            constexpr int kOtherTag = 1 << 20;
            if (std::generate_canonical<double, 32>(chance) < kept)
                return;
            element.nameHash = ~element.nameHash;
            if (element.tag != Node::kNoTag)
                element.tag ^= kOtherTag;
        });
    }

    /// Walks in, presses whatever there is and agrees to what is asked: "", or how the game has ended.
    std::string visit(const std::string& way, double kept)
    {
        mayInventPrices = true; // the label that tells one may be gone
        return inACopy([&] {
            takeMembers(kept);
            openByName(way);
            settle();
            const std::vector<Node*> found = pressable();
            for (const Ref<Node>& button : std::vector<Ref<Node>>(found.begin(), found.end())) {
                if (!button->isRunning()) // an earlier tap has closed what it stood on
                    continue;
                tapAt(middleOf(button));
                settle();
                if (shown("Popup2Full/mButton0"))
                    confirm();
            }
            return std::string();
        });
    }
};
} // namespace

TEST_F(LackingLayoutsTest, AreMadeAllTheSame)
{
    signIn();
    takeMembers(0);
    for (const std::string& layout : shippedLayouts()) {
        const auto owner = layoutOwners().find(layout);
        EXPECT_TRUE(readLayout(layout, owner == layoutOwners().end() ? nullptr : owner->second())) << layout;
    }
    EXPECT_TRUE(logged("mTitle is missing in the layout"));
}

/// Without its own layout there is nothing to see, but the back key leads home.
TEST_F(LackingLayoutsTest, AnEmptySceneCanBeLeft)
{
    registerLayoutClass("Unreadable", [] { return nullptr; });
    enterHub();
    const Scene* hub = runningScene();
    for (const auto& [layout, owner] : layoutOwners()) {
        const_cast<LayoutElement&>(*layoutFile(layout)).className = "Unreadable";
        auto* scene = dynamic_cast<FeatureScene*>(owner()); // others don't open then
        if (!scene)
            continue;
        director().push(scene);
        settle();
        back();
        settle();
        EXPECT_EQ(runningScene(), hub) << layout;
    }
    EXPECT_TRUE(logged("Unreadable refused to be made"));
}

/// Another package's layout begins with other members hidden or disabled than ours.
TEST_F(LackingLayoutsTest, WhatCodeShowsOrEnablesMayBeginOtherwise)
{
    constexpr struct {
        std::string_view attribute;
        const char *member, *way;
    } kMembers[] = {
        {"visible", "mLeftButton", "VeskHResearchHelpPopup"},
        {"visible", "mTitleSelect", "VeskFleetEquipPopup"},
        {"visible", "mFriendNum", "VeskFriendPopup"},
        {"visible", "mMsg1", "VeskInfoFacebookPopup"},
        {"visible", "mPrice", "VeskMarketShopDetailLevelOne"},
        {"visible", "mCompare0", "VeskTResearchInfoPopup"},
        {"visible", "mTab2", "VeskSystemScene"},
        {"visible", "mMakeButton", "VeskTronMake"},
        {"visible", "mLabel0", "VeskTronMake"},
        {"visible", "mShipImg", "VeskFleetSelectOne"},
        {"visible", "mFormationIcon", "VeskFormationSelect"},
        {"enabled", "mHome", "VeskNpcScene"},
        {"enabled", "mButtonHeroFire", "VeskHeroManage"},
        {"enabled", "mButtonHeroActivate", "VeskHeroExpTrainPopup"},
        {"enabled", "mRefuseButton", "VeskHeroWaiting"},
        {"enabled", "mButtonReceive", "VeskMailBoxScene"},
        {"enabled", "mPlanetRefresh", "VeskPlanetColonize"},
        {"enabled", "mBtnAttack", "VeskWarRecommend"},
        {"enabled", "mDevelopButton", "VeskHResearchDevelop"},
        {"enabled", "mButtonTronUnlock", "VeskTronOwn"},
    };
    enterHub();
    eachElement([&](LayoutElement& element) {
        for (const auto& [attribute, member, way] : kMembers)
            for (const LayoutAttribute& one : layoutAttributes())
                if (element.name == member && one.name == attribute)
                    element.properties.push_back({&one, {}}); // "no"
    });
    for (const auto& [attribute, member, way] : kMembers) {
        const std::string fault = inACopy([&] {
            open(way);
            const bool isOn = attribute == "visible" ? shown(member) : enabled(member);
            return std::string(isOn ? "" : "stays off");
        });
        EXPECT_EQ(fault, "") << member << " of " << way;
    }
}

TEST_P(LackingLayoutsTest, LetScreensGoOn)
{
    enterHub();
    for (const std::string& way : chosenWays(GetParam()))
        for (const double kept : {0.0, 0.5, 0.9})
            EXPECT_EQ(visit(way, kept), "") << way << " with " << kept << " of what its layouts had";
}

INSTANTIATE_TEST_SUITE_P(Shares, LackingLayoutsTest, testing::Range(0, kShares));
