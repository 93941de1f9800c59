#include "engine/drawing/Pages.h"
#include "tests/engine/Picture.h"

namespace
{
class PagesTest : public PictureTest
{
};

/// Pictures are drawn in one go while they lie on one page: what many small ones leave must take a few large ones.
TEST_F(PagesTest, ManySmallPicturesLeaveRoomForLargeOnes)
{
    std::vector<Pages::Place> small;
    while (small.empty() || small.back().page == small.front().page)
        small.push_back(pages().take(Pages::kLargest, 20));
    const Pages::Place lasting = small[small.size() - 2]; // the last one on its page
    for (const Pages::Place& place : small)
        if (place.page != lasting.page || place.x != lasting.x || place.y != lasting.y)
            pages().give(place);
    for (int i = 0; i < 12; ++i)
        EXPECT_EQ(pages().take(Pages::kLargest, Pages::kLargest).page, lasting.page) << i;
}
} // namespace
