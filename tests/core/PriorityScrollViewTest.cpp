/*
 * Moves a paging scroll view by drags, wheel strokes and offsets set by hand, and checks where it
 * rests, which page it reports and what it asks its owner. Offsets and page numbers run below
 * zero: page -2 lies at -200. The owner's callbacks answer whether they take over the turn; if
 * they decline, the view glides to a page itself.
 */
#include "bases/PriorityScrollView.h"
#include "tests/support/Game.h"

namespace
{
/// Five pages of 100 points.
class PriorityScrollViewTest : public GameTest
{
protected:
    PriorityScrollViewTest()
    {
        load();
        view = create<PriorityScrollView>();
        view->setViewSize({100, 100});
        view->setContentSize({500, 100});
        view->setDirection(ScrollView::Direction::Horizontal);
        view->mbPaging = true;
        view->mPageSize = {100, 0};
        runningScene()->addChild(view);
    }

    void answerDragsWith(bool turned)
    {
        view->mPageTarget = runningScene();
        // The comma notes the call first and then returns the answer.
        view->mPrevPageCallback = [=, this] { return told += "previous ", turned; };
        view->mNextPageCallback = [=, this] { return told += "next ", turned; };
        view->mPageSnapCallback = [this] { told += std::to_string(view->mCurrentPage); };
    }

    float dragBy(float way)
    {
        drag({50, 50}, {50 + way, 50});
        wait(2);
        return view->offset().x;
    }

    Ref<PriorityScrollView> view;
    std::string told;
};
} // namespace

TEST_F(PriorityScrollViewTest, StaysWhereTheFingerLeavesItUnlessItsOwnerDeclines)
{
    EXPECT_FLOAT_EQ(dragBy(-60), -60);
    answerDragsWith(true);
    EXPECT_FLOAT_EQ(dragBy(-60), -120);
    // The offsets add up: -60 and -60 make -120, and 48 back makes -72, with no snapping to a
    // page.
    EXPECT_FLOAT_EQ(dragBy(48), -72);
    EXPECT_EQ(std::exchange(told, ""), "next previous ");

    // The finger ends 66 points to the left of its start, but its last move, from 20 to 24, goes
    // right, so "previous" is asked for.
    touches().began(0, {90, 50}); // the last move decides
    touches().moved(0, {20, 50});
    frame();
    touches().ended(0, {24, 50});
    frame();
    EXPECT_EQ(std::exchange(told, ""), "previous ");
    view->setOffset({-72, 0});

    answerDragsWith(false);
    EXPECT_FLOAT_EQ(dragBy(-60), -200) << "the finger leaves it at -132; it glides past the middle";
    EXPECT_EQ(told, "next -2");
    EXPECT_FALSE(view->isDragging());

    // The drag leaves the view gliding. The new touch has to hold it at the offset read here.
    drag({50, 50}, {80, 50});
    touches().began(0, {50, 50});
    frame();
    const float caught = view->offset().x;
    wait(1);
    EXPECT_FLOAT_EQ(view->offset().x, caught) << "a finger stops it";
}

TEST_F(PriorityScrollViewTest, ComesToRestOnTheNearestPageWithinItsEnds)
{
    const struct {
        float from, to;
        // One view serves all rows, so the page carries over: it still reads -2 after resting at
        // -300, at -400 and, coming from 60, at 0. A tie such as -150 goes to the farther page.
        int page;
    } cases[] = {{-140, -100, -1}, {-150, -200, -2}, {-290, -300, -2}, {-480, -400, -2}, {60, 0, -2}, {-20, 0, 0}};
    for (const auto& [from, to, page] : cases) {
        view->setOffset({from, 0});
        view->newDeaccelerateScrolling(0);
        wait(1);
        EXPECT_FLOAT_EQ(view->offset().x, to) << from;
        EXPECT_EQ(view->mCurrentPage, page) << from;
    }
}

TEST_F(PriorityScrollViewTest, AStrokeOfTheWheelTurnsOnePage)
{
    // Three wheel events in successive frames make one stroke, which must turn one page, to -100
    // and not to -300.
    const auto stroke = [&](float way) {
        for (int turn = 0; turn < 3; ++turn, frame())
            touches().wheel({50, 50}, {0, way});
        wait(1);
        return view->offset().x;
    };
    EXPECT_FLOAT_EQ(stroke(10), -100);
    EXPECT_FLOAT_EQ(stroke(-10), 0);
    EXPECT_FLOAT_EQ(stroke(-10), 0);
    answerDragsWith(true);
    EXPECT_FLOAT_EQ(stroke(10), 0) << "its owner moves it";
    EXPECT_EQ(told, "next ");
}
