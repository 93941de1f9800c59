/*
 * Checks the rules of research without a running game: how a technology tree places, links and
 * opens its nodes, how research lines are picked from a server's list, and how the facility's step
 * and prices are read. The tree tests turn short records into an XML document, let TechTree read
 * it and squeeze the result into a string to compare. States are turned into letters by their enum
 * value, so reordering those enums breaks the expected strings.
 */
#include "engine/services/Log.h"
#include "research/facility/FacilityRules.h"
#include "research/general/ResearchLine.h"
#include "research/tree/TechTree.h"
#include "tests/support/Game.h"

namespace
{
struct Tech {
    // Zero as a successor stands for none.
    int id, next1 = 0, next2 = 0;
    // Raw XML that is placed ahead of the generated fields of the record.
    std::string more{};
};

struct Tree {
    Tree(int treeId, const std::vector<Tech>& records)
    {
        std::string text = "<blackmarketdata>";
        // The extra XML comes first so that its fields are met before the generated ones. A case
        // below relies on this: a show field of 09 keeps its node out of tree 9.
        for (const Tech& tech : records)
            text += format("<iteminfo>%s<ID>%d</ID><show>%d</show><next1>%d</next1><next2>%d</next2></iteminfo>",
                           tech.more.c_str(), tech.id, treeId, tech.next1, tech.next2);
        document.load_string((text + "</blackmarketdata>").c_str());
        model = TechTree(document, treeId);
    }
    /// "id:column,row" of each node.
    std::string places() const
    {
        std::string all;
        for (const auto& [id, tech] : model.table())
            all += format("%s%d:%d,%d", all.empty() ? "" : " ", id, tech.column, tech.row);
        return all;
    }
    /// A letter a node: open, locked, done.
    std::string statesAfter(const std::string& reply)
    {
        const Json::Value state = json(reply);
        model.update(state);
        std::string all;
        // Status 0, 1 and 2 pick o, l and d.
        for (const auto& [id, tech] : model.table())
            all += "old"[tech.status];
        return all;
    }
    TechTree::Arrows arrowsOf(int id) const { return model.arrowsOf(model.table().at(id)); }

    pugi::xml_document document;
    TechTree model;
};

// 1 leads to 2 and 3, which both lead to 4.
const std::vector<Tech> kDiamond{{1, 2, 3}, {2, 4}, {3, 4}, {4}};
} // namespace

TEST(TechTreeTest, NodesTakeTheirPlaces)
{
    // In the diamond, 4 takes the row of its lower parent, 3. In the second tree the branch of 2
    // fills rows 0 and 1, so 5 has to go down to row 2. In the last one 3, a second root, starts a
    // new row, while 4 stands where its own position fields put it.
    const struct {
        int tree;
        std::vector<Tech> records;
        const char* places;
    } kCases[] = {
        {1, kDiamond, "1:0,0 2:1,0 3:1,1 4:2,1"},
        {1, {{1, 2, 5}, {2, 3, 4}, {3}, {4}, {5}}, "1:0,0 2:1,0 3:2,0 4:2,1 5:1,2"},
        {9, {{1}, {2, 0, 0, "<show>09</show>"}}, "1:0,0"},
        {1, {{1, 2}, {2, 3}, {3, 1}}, "1:2,0 2:2,0 3:2,0"}, // a circle ends
        {11, {{1, 2}, {2}, {3}, {4, 0, 0, "<pos_x>3</pos_x><pos_y>1</pos_y>"}}, "1:0,0 2:1,0 3:0,1 4:3,1"},
    };
    for (const auto& [tree, records, places] : kCases)
        EXPECT_EQ(Tree(tree, records).places(), places);
}

TEST(TechTreeTest, ArrowsBendTowardsMergesAndLowerRows)
{
    // The three flags tell of a successor in the same row, one row lower and two rows lower. In
    // the diamond 2 bends down to 4, while 3 reaches it straight.
    const Tree diamond(1, kDiamond), fork(1, {{1, 2, 5}, {2, 3, 4}, {3, 0, 99}, {4}, {5}});
    EXPECT_EQ(diamond.arrowsOf(2), (TechTree::Arrows{false, true, false}));
    EXPECT_EQ(diamond.arrowsOf(3), (TechTree::Arrows{true, false, false}));
    EXPECT_EQ(Tree(1, {{1, 2, 5}, {2, 3, 4}, {3}, {4}, {5}}).arrowsOf(1), (TechTree::Arrows{true, false, true}));
    // 99 is not in the tree, yet as a second successor it still gives the bent arrow.
    EXPECT_EQ(fork.arrowsOf(3), (TechTree::Arrows{false, true, false}));
}

TEST(TechTreeTest, EitherParentOpensANodeAndABlueprintAnAlienOne)
{
    EXPECT_EQ(Tree(1, kDiamond).statesAfter("{}"), "olll");
    // 3 is done and opens 4, although 2, the other parent, is still locked. The unknown 77 is
    // ignored.
    EXPECT_EQ(Tree(1, kDiamond).statesAfter(R"({"id_list": [3, 77]})"), "oldo");

    const std::string needs7 = "<itemrequired>7</itemrequired>", needs8 = "<itemrequired>8</itemrequired>";
    // Owning 7 opens 2 but not 3, which needs it as well and comes after 2; a number of 0 does not
    // count as owning 8. The second update goes to the same tree: its inventory no longer lists 7,
    // and 2 stays open all the same.
    Tree alien(11, {{1, 2}, {2, 3, 0, needs7}, {3, 0, 0, needs7}, {4, 0, 0, needs8}});
    EXPECT_EQ(alien.statesAfter(R"({"inventory": [{"id": 7, "number": 1}, {"id": 8, "number": 0}]})"), "loll");
    EXPECT_EQ(alien.statesAfter(R"({"id_list": [4], "inventory": [{"id": 8, "number": 1}]})"), "lold");
}

TEST(ResearchLinesTest, TheLaterEntryOfASubtypeHoldsAndStrangeOnesAreSkipped)
{
    pugi::xml_document levels;
    levels.load_string(R"(<ResearchData>
        <ResearchInfo><ID>1204</ID><Category>1</Category><subtype>2</subtype></ResearchInfo>
        <ResearchInfo><ID>1205</ID><Category>1</Category><subtype>2</subtype></ResearchInfo>
        <ResearchInfo><ID>1301</ID><Category>1</Category><subtype>11</subtype></ResearchInfo>
        <ResearchInfo><ID>2101</ID><Category>2</Category><subtype>1</subtype></ResearchInfo></ResearchData>)");
    // Only 1205 remains: it replaces 1204 in the same subtype, 1301 has a subtype beyond the ten
    // lines, 2101 is of another category and 9 is not in the table. The other nine lines keep id
    // 0.
    const Json::Value list = json(R"([{"id": 1204}, {"id": 1205, "cur": 2}, {"id": 1301}, {"id": 2101}, {"id": 9}])");
    const auto lines = researchLines(levels, 1, list);
    EXPECT_EQ(std::ranges::count(lines, 0, &ResearchLine::id), 9);
    EXPECT_EQ(lines[1].level(), 4);
    EXPECT_EQ(lines[1].currentStep, 2);
}

TEST(FacilityRulesTest, TheStepTellsStagesAndPicture)
{
    // After the leading 1, the tens count the finished stages and the last digit tells how far the
    // next one is. 125 means two done and the third being built; its picture is 3, as work under
    // way counts one further, while 110 stays at 1.
    const struct {
        int step;
        const char* stages; // locked, start, building, collect, done
        int picture;
    } kCases[] = {{100, "slllllllll", 0}, {103, "llllllllll", 1}, {110, "dsllllllll", 1},
                  {125, "ddblllllll", 3}, {190, "ddddddddds", 9}, {199, "dddddddddc", 10}};
    for (const auto& [step, stages, picture] : kCases) {
        std::string seen;
        for (int stage = 1; stage <= facility::kStages; ++stage)
            seen += "lsbcd"[facility::stageState(step, stage)];
        EXPECT_EQ(seen, stages);
        EXPECT_EQ(facility::pictureOf(step), picture) << step;
    }
}

TEST(FacilityRulesTest, SurchargeComesBeforeTheDiscount)
{
    // Fractions are cut off after either step: 333 with 15 percent on top is 382.95, so 382, and a
    // fifth off that is 305.6, so 305. Without the first cut it would be 306. The last case needs
    // a result wider than 32 bits.
    EXPECT_EQ(facility::runCost(333, true, 15, 0), 382);
    EXPECT_EQ(facility::runCost(333, true, 15, 9), 305);
    EXPECT_EQ(facility::runCost(333, false, 15, 9), 266);
    EXPECT_EQ(facility::runCost(2'000'000'000, true, 50, 3), 3'000'000'000);
}
