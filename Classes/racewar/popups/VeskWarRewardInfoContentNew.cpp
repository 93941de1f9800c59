/*
 * Fills a table of rewards entirely from texts whose keys are put together from rank and grade, so
 * other amounts need other texts and no change here.
 */
#include "racewar/popups/VeskWarRewardInfoContentNew.h"

#include "bases/Fill.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "racewar/WarStatus.h"

void VeskWarRewardInfoContentNew::bind(Binder& layout)
{
    layout.members("mWarRewardNum%d01", mHonor, 1);
    layout.members("mWarRewardNum%d02", mGold, 1);
    layout.members("mWarRewardNum%d03", mMineral, 1);
    BIND(layout, mTitleText, mDescEvent0, mDescEvent1, mDescNormal);
}

void VeskWarRewardInfoContentNew::onEnter()
{
    Node::onEnter();
    const int grade = racewar::grade();
    setText(mTitleText, term(format("title_war_reward_%d", grade)));
    for (int row = 0; row < kRows; ++row) {
        // Ranks in the keys count from 1: row 0 in grade 2 reads "top1_honor_2".
        setText(mHonor[row], term(format("top%d_honor_%d", row + 1, grade)));
        setText(mGold[row], term(format("top%d_gold_%d", row + 1, grade)));
        setText(mMineral[row], term(format("top%d_mineral_%d", row + 1, grade)));
    }
    const bool doubled = racewar::rewardsAreDoubled();
    // The two event notes appear together and take the place of the normal one.
    setShown(mDescEvent0, doubled);
    setShown(mDescEvent1, doubled);
    setShown(mDescNormal, !doubled);
}
