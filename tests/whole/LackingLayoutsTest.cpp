#include "engine/layouts/LayoutReader.h"
#include "engine/services/Log.h"
#include "start/screens/WaysIn.h"
#include "tests/support/ChosenWays.h"
#include "tests/support/Fork.h"
#include "tests/whole/Places.h"

namespace
{
constexpr int kShares = 4, kUntagged = -1, kOtherTag = 1 << 20;

/// Layouts as a damaged or foreign package brings them: members are missing.
class LackingLayoutsTest : public GameTest, public testing::WithParamInterface<int>
{
protected:
    using Elements = std::vector<LayoutElement*>;

    /// Those with a name or a tag, as they stand in the cache that every screen reads from.
    static void collect(LayoutElement& element, Elements& found)
    {
        if (!element.name.empty() || element.tag != kUntagged)
            found.push_back(&element);
        for (LayoutElement& child : element.children)
            collect(child, found);
    }
    static Elements membersOf(const std::string& layout)
    {
        Elements found;
        if (const auto root = layoutFile(layout))
            collect(const_cast<LayoutElement&>(*root), found);
        return found;
    }

    /// The member stands in its place, but no class finds it; a second time brings it back.
    static void hide(LayoutElement* member)
    {
        member->nameHash = ~member->nameHash;
        if (member->tag != kUntagged)
            member->tag ^= kOtherTag;
    }

    Node* read(const std::string& layout)
    {
        log.clear();
        const auto owner = layoutOwners().find(layout);
        return readLayout(layout, owner == layoutOwners().end() ? nullptr : owner->second());
    }

    /// Hides all that the layout can do without. The others come back; those that are needed by name are returned.
    Elements hideOptional(const std::string& layout)
    {
        Elements hidden = membersOf(layout), required;
        std::ranges::for_each(hidden, hide);
        for (bool isMissed = true; isMissed && !read(layout);) {
            isMissed = false;
            for (LayoutElement*& member : hidden) {
                const bool byName = member && logged(": " + member->name + " is missing");
                if (!byName && !(member && logged(format("the tag %d is missing", member->tag ^ kOtherTag))))
                    continue;
                hide(member);
                if (byName)
                    required.push_back(member);
                member = nullptr;
                isMissed = true;
            }
        }
        return required;
    }

    /// The screen on this way without them: "" when it bears it, else the fault.
    std::string visit(const std::string& way)
    {
        return inACopy([&] {
            openByName(way);
            settle();
            const std::vector<Node*> found = pressable();
            for (const Ref<Node>& button : std::vector<Ref<Node>>(found.begin(), found.end())) {
                if (!button->isRunning()) // an earlier tap has closed what it stood on
                    continue;
                tapAt(middleOf(button));
                settle();
            }
            return std::string();
        });
    }
};
} // namespace

TEST_P(LackingLayoutsTest, AreRefusedOrDoWithoutAndNothingCrashes)
{
    enterHub();
    std::map<std::string, LayoutElement*> needs; // one that each layout can't do without
    for (const std::string& layout : shippedLayouts())
        if (const Elements required = hideOptional(layout); !required.empty())
            needs[layout] = required.front();
    const std::vector<std::string> ways = chosenWays(GetParam(), kShares);
    for (const std::string& way : ways)
        EXPECT_EQ(visit(way), "") << way << " without what its layouts may lack";

    for (const auto& [layout, member] : needs) {
        hide(member);
        EXPECT_FALSE(read(layout)) << layout << " without " << member->name;
        EXPECT_TRUE(logged(member->name + " is missing")) << layout;
        for (const std::string& way : ways) {
            if (layout.find(way.substr(0, way.find('-'))) == std::string::npos)
                continue;
            EXPECT_EQ(visit(way), "") << way << " while " << layout << " lacks " << member->name;
        }
        hide(member);
    }
}

INSTANTIATE_TEST_SUITE_P(Shares, LackingLayoutsTest, testing::Range(0, kShares));
