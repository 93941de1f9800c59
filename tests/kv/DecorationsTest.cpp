/*
 * Builds small node trees from markup, has KvUICore turn the mark elements in them into
 * decorations, and checks the nodes that result. The tests register under one view id, and intro,
 * adjust and clear then act on that id rather than on a node. Single components are fetched by
 * view id and node when a test needs to call them directly. Checks on animated values come after a
 * wait, while checks on the starting state are made straight after cooking.
 */
#include "engine/scene/ResizeRules.h"
#include "kv/KvUIBackground.h"
#include "kv/KvUICore.h"
#include "kv/KvUIObserver.h"
#include "kv/KvUIProgressBar.h"
#include "tests/kv/KvStage.h"

namespace
{
constexpr int kView = 7;

class DecorationsTest : public KvStage
{
protected:
    // Passes its arguments on to put and cooks the node under kView before returning it, so a test
    // can chain straight into the finished tree.
    template <class... Args> Node* cooked(const Args&... args)
    {
        Node* node = put(args...);
        KvUICore::cook(kView, node);
        return node;
    }
};
} // namespace

TEST_F(DecorationsTest, MarksAreUsedOnceAndClearedByViewId)
{
    KvUICore::intro(kView);
    EXPECT_EQ(whyDeaf(), "") << "an empty registry blocks nothing";

    Node* first = cooked("<mark tag='-200' at='3,2'/><node tag='-99'/><node tag='-600'><node tag='-500'/></node>");
    Node* second = cooked("<mark tag='-500'/>");
    EXPECT_NE(whyDeaf(), "");
    EXPECT_TRUE(logged("!!! NOT MATCH MARK ID - KvUIComp - -600"));
    EXPECT_TRUE(first->childByTag(-99));
    EXPECT_EQ(KvUICore::getUI(kView, first->children()[2]), nullptr);
    // A weak reference lets the test see the component die after clear; a strong one would keep it
    // alive and make the later check fail.
    const Weak<KvUIComp> frameOfFirst = KvUICore::getUI(kView, first);
    ASSERT_TRUE(frameOfFirst);
    EXPECT_EQ(frameOfFirst->mParamX, 3);
    EXPECT_EQ(KvUICore::getUI(kView, second)->mMarkId, -500);

    // Counted after the first cook. Finding the same number at the end shows that the second cook
    // added no second frame and that clear, which drops the component, leaves the drawn pieces in
    // place.
    const size_t pieces = first->children().size();
    KvUICore::cook(kView, first);
    // Clearing a neighbouring id must leave this view's components registered.
    KvUICore::clear(kView + 1);
    EXPECT_EQ(KvUICore::getUI(kView, first), frameOfFirst);
    KvUICore::clear(kView);
    wait(0.6f);
    EXPECT_FALSE(frameOfFirst);
    EXPECT_EQ(KvUICore::getUI(kView, second), nullptr);
    EXPECT_EQ(first->children().size(), pieces);
    EXPECT_EQ(whyDeaf(), "");
}

TEST_F(DecorationsTest, EachSurvivesMissingPartsAndItsNode)
{
    for (const int mark : {100, 200, 201,  203,  204,  205,  206,  207,  208,  300,  301,  302,  400,  500,
                           700, 801, 1000, 1001, 1100, 1101, 1102, 1200, 1400, 1401, 1500, 1600, 1700, 1800}) {
        // Each mark is tried on an empty node and on one with twelve plain children, both of size
        // zero, so neither absent parts, parts of another type nor a zero dimension may stop the
        // component from being made.
        for (const std::string parts : {"", "<node repeat='12' tag='%d'/>"}) {
            Node* node = cooked(parts + "<mark at='1,1' tag='-" + std::to_string(mark) + "'/>", "size='0x0'");
            EXPECT_TRUE(KvUICore::getUI(kView, node)) << mark;
            // The whole branch goes and a frame passes before adjust, intro and clear run, so
            // these calls meet a view whose node has already left the stage.
            node->parent()->removeFromParent();
            frame();
            KvUICore::adjust(kView);
            KvUICore::intro(kView);
            KvUICore::clear(kView);
        }
    }
}

TEST_F(DecorationsTest, DashesEndAtCornerAndStep)
{
    // Building the same layout twenty times catches a dash pattern that fits in one build and not
    // in the next.
    for (int attempt = 0; attempt < 20; ++attempt) {
        const auto edges = allOf<SpriteBatch>(cooked("<mark tag='-200'/><mark tag='-201' at='50,0'/>"));
        ASSERT_EQ(edges.size(), 4u);
        const auto last = [&](int edge) { return edges[edge]->children().back()->boundingBox(); };
        // The last dash has to reach the corner at 200 but may not start 4 or more beyond it: one
        // spanning 198 to 206 passes, one starting at 205 fails.
        EXPECT_GE(last(0).x + last(0).width, 200);
        EXPECT_LT(last(0).x - 4, 200);
        EXPECT_LE(last(1).y + last(1).height, 104.01);
        EXPECT_GE(last(1).y + last(1).height, 75.99);
        EXPECT_EQ(edges[3]->children()[0]->position().x, 130);
        EXPECT_NEAR(last(3).x + last(3).width, 130, 4.01);
        KvUICore::clear(kView);
    }
    wait(1);
    // The scan takes in the whole running scene, not just the node of the last round.
    for (const Sprite* piece : allOf<Sprite>(runningScene()))
        EXPECT_TRUE(piece->isVisible());
}

// The expected counts fit floor(side / 40) + 2 tiles per axis: 80x39 gives 4 by 2, 120x80 gives 5
// by 4, and an empty area still gets 2 by 2.
TEST_F(DecorationsTest, TilesReachOneBeyondTheEdgesAndNeedAPicture)
{
    EXPECT_EQ(allOf<Sprite>(cooked("<node tag='1' size='0x0'/><mark tag='-204'/>")).size(), 4u);
    Node* area = cooked("<node tag='1' size='80x39'/><mark tag='-204'/>")->childByTag(1);
    EXPECT_EQ(allOf<Sprite>(area).size(), 4u * 2);
    for (const auto& [size, tiles] :
         {std::pair(Size{120, 80}, 5u * 4), {Size{39, 120}, 2u * 5}, {Size{80, 39}, 4u * 2}}) {
        // Resizing alone must refresh the tiles, without another cook. The sizes go up and then
        // down, from 20 tiles to 10 to 8, so surplus tiles have to be removed as well as new ones
        // added.
        refit(*area, size);
        EXPECT_EQ(allOf<Sprite>(area).size(), tiles);
    }
    wait(1);
    for (const Sprite* tile : allOf<Sprite>(area))
        EXPECT_EQ(tile->opacity(), 255);

    Node* node = cooked("<mark tag='-1400'/>");
    // An unknown picture must leave no tiles at all, not even the earlier ones, and its name must
    // reach the log.
    KvUICore::getUI<KvUIBackground>(kView, node)->createTiles(node, "no-such-frame.png");
    EXPECT_TRUE(allOf<Sprite>(node).empty());
    EXPECT_TRUE(logged("no-such-frame.png"));
}

TEST_F(DecorationsTest, AnIntroThatIsPlayedAgainMidwayEndsAtRest)
{
    for (const std::string mark : {"-203", "-205", "-206", "-207", "-301"}) {
        Node* node = cooked("<node tag='3' size='50x50' at='10,20'/><sprite tag='5' at='10,20'" + kCoin +
                            "/><mark tag='" + mark + "'/>");
        // The loop's step runs seven frames after each intro, so the second and third start while
        // nodes may still be moving. An intro that took the current place or scale as its goal
        // would drift away from 10,20 and 1.
        for (int again = 0; again < 3; ++again, frame(7))
            KvUICore::intro(kView);
        wait(1);
        for (const int tag : {3, 5}) {
            EXPECT_NEAR((node->childByTag(tag)->position() - Point{10, 20}).length(), 0, 0.01) << mark;
            EXPECT_FLOAT_EQ(node->childByTag(tag)->scaleY(), 1) << mark;
        }
    }
}

TEST_F(DecorationsTest, ASortButtonKeepsOneCopyOfItsTrim)
{
    Node* node = cooked("<sprite tag='2'" + kCoin + "/><mark tag='-801'/>");
    KvUICore::intro(kView);
    // Cooking and a further intro must end with one Progress between them; a second would mean
    // that replaying stacks up copies.
    EXPECT_EQ(allOf<Progress>(node).size(), 1u);
}

TEST_F(DecorationsTest, TheMessageBoxKnowsTheMainScreen)
{
    Node* node = cooked("<node tag='1' size='10x600'/><node tag='3' at='0,90'><patch tag='2' style='panel'/></node>"
                        "<node tag='4'/><node tag='5'/><mark tag='-208'/>");
    for (const bool onMain : {false, true}) {
        // The flag is static and so shared by all components; it is set before intro because that
        // call picks the arrangement. Off the main screen, node 3 sits 50 lower and its panel 40
        // further left, and the second pass must bring both back to their laid-out places.
        KvUIComp::IsOnMainHQ = onMain;
        KvUICore::intro(kView);
        EXPECT_EQ(node->childByTag(3)->position().y, onMain ? 90 : 40);
        EXPECT_EQ(node->childByTag(3)->childByTag(2)->position().x, onMain ? 0 : -40);
        EXPECT_EQ(node->childByTag(4)->isVisible(), onMain);
        EXPECT_EQ(node->childByTag(5)->isVisible(), !onMain);
    }
    wait(1);
    for (const Sprite* tile : allOf<Sprite>(node))
        EXPECT_EQ(tile->opacity(), std::min(210.0f, tile->position().y / 2));
}

TEST_F(DecorationsTest, RowsLineTheirItemsUp)
{
    const std::string items = "<patch tag='0' style='panel' size='9x9'/><node tag='1' size='50x9' at='1,0'/>"
                              "<node tag='2' size='5x9' at='2,0'><label tag='2' width='30' at='40,0'/></node>";
    const std::string buttons = "<button repeat='2' first='1' tag='%d' size='9x9' at='%d,0'/>";
    const struct {
        std::string children;
        // Cases that omit the last value get zero, which matches the fallback used below when a
        // row has no child 0.
        float first, second, backing;
    } kCases[] = {
        {items + "<mark tag='-1000' at='1,10'/>", 10, 70, 150},
        {items + "<mark tag='-1000' at='2,10'/>", 140, 60, 9},
        {items + "<mark tag='-1000' at='3,10'/>", -60, -140, 9},
        {items + "<mark tag='-1001' at='3,10'/>", 1, 2, 9},
        {buttons + "<button tag='3'/><mark tag='-100' at='0,4'/>", 0, 62},
        {buttons + "<button tag='3' visible='no'/><mark tag='-100' at='0,4'/>", 0, 96},
    };
    for (const auto& row : kCases) {
        SCOPED_TRACE(row.children);
        const Node* node = cooked(row.children);
        EXPECT_EQ(node->childByTag(1)->position().x, row.first);
        EXPECT_EQ(node->childByTag(2)->position().x, row.second);
        EXPECT_EQ(node->childByTag(0) ? node->childByTag(0)->contentSize().width : 0, row.backing);
    }
}

TEST_F(DecorationsTest, CardsRightOfTheWindowStayAtRest)
{
    const std::string card = "<patch tag='2' style='panel'/><mark tag='-1100'/>";
    // Read before any frame passes: a card inside the window starts at scale 0, while one at x
    // 2000 is left at full size.
    EXPECT_EQ(cooked(card)->childByTag(2)->scale(), 0);
    EXPECT_EQ(cooked(card, "size='200x100' at='2000,0'")->childByTag(2)->scale(), 1);
}

TEST_F(DecorationsTest, Gauges)
{
    Node* node = cooked("<sprite tag='1'" + kCoin + "/><mark tag='-700' at='0,2'/>");
    KvUICore::getUI<KvUIProgressBar>(kView, node)->setProgressValue(30, 120, 0.5f);
    // The gauge takes half a second to reach 30 / 120 = 25 percent, so it is read only after that.
    wait(0.6f);
    EXPECT_EQ(allOf<Progress>(node).at(0)->percent(), 25);
    EXPECT_EQ(allOf<Progress>(node).at(0)->kind(), Progress::Kind::Bar);
    KvUICore::clear(kView);
    EXPECT_TRUE(allOf<Progress>(node).empty());

    // Zero with no gauge creates nothing. Otherwise the value is seconds out of seven days, so 3.5
    // days give 50 percent, and a negative value on an existing gauge ends at 0.
    EXPECT_EQ(KvUICore::autoCreateAndSetProgressGraphValue(node, nullptr, 0), nullptr);
    Progress* week = KvUICore::autoCreateAndSetProgressGraphValue(node, nullptr, 3.5f * 86400);
    EXPECT_EQ(week->percent(), 50);
    EXPECT_EQ(KvUICore::autoCreateAndSetProgressGraphValue(node, week, -5)->percent(), 0);
}

TEST_F(DecorationsTest, TheHeadquartersFollowRaceWarAndScrolling)
{
    // The store must be filled before cooking, which picks the pictures from it; a later change
    // shows once adjust has run.
    storeTree()["info"]["user"]["r_id"] = 2;
    storeTree()["info"]["rws"] = json(R"({"status_1": 3, "status_2": 2})");
    Node* node = cooked("<node repeat='5' first='1' tag='%d'><sprite tag='1'" + kCoin + "/></node><mark tag='-1400'/>");
    const auto picture = [&](int layer) { return node->childByTag(layer)->childByTag<Sprite>(1)->texture()->path(); };
    EXPECT_EQ(picture(1), "img/bg/hq_space_bg_2.jpg");
    EXPECT_EQ(picture(2), "img/bg/race_hq_2.png");
    EXPECT_EQ(node->childByTag(4)->children().back()->color(), (Color{32, 42, 42}));
    storeTree()["info"]["user"]["r_id"] = 1;
    KvUICore::adjust(kView);
    EXPECT_EQ(picture(2), "img/bg/race_hq_1.png");

    // Rounds the layers' x positions to whole pixels after a scroll. Layer 4 is not among them.
    const auto scrolled = [&](float x) {
        KvUICore::getUI<KvUIBackground>(kView, node)->setViewScroll(x, 0);
        std::vector<long> places;
        for (const int layer : {1, 2, 3, 5})
            places.push_back(std::lround(node->childByTag(layer)->position().x));
        return places;
    };
    EXPECT_EQ(scrolled(-100), (std::vector<long>{0, 0, 0, 0}));
    KvUIComp::IsOnMainHQ = true;
    // Layers shift by their own share of the scroll: -100 moves layer 1 by -20 and layer 5 by 120
    // the other way. For +100, layers 2 and 5 return to 0, so places follow from the scroll value
    // and do not add up.
    EXPECT_EQ(scrolled(-100), (std::vector<long>{-20, -40, -80, 120}));
    EXPECT_EQ(scrolled(100), (std::vector<long>{20, 0, 80, 0}));
}

TEST_F(DecorationsTest, TheObserverTellsItsEventOnlyDuringTheCall)
{
    // Copies the event id while the call is running, since the observer resets it to 0 afterwards.
    struct Listener : Object {
        void hear(Object* observer) { heard = static_cast<KvUIObserver*>(observer)->mEventId; }
        int heard = 0;
    };
    auto* observer = KvUICore::getUI<KvUIObserver>(kView, cooked("<mark tag='-1700'/>"));
    auto* listener = create<Listener>();
    observer->setDelegateCallFunc(listener, &Listener::hear);
    observer->delagateEvent(101);
    EXPECT_EQ(listener->heard, 101);
    EXPECT_EQ(observer->mEventId, 0);
    // Nothing here holds the listener, so it goes with this frame. The observer must not keep it
    // alive, and its next event has to pass without a call.
    frame();
    observer->delagateEvent(102); // the listener is gone
}
