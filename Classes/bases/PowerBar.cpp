/*
 * Draws two powers as one bar that reaches from the middle of its frame toward the stronger side.
 */
#include "bases/PowerBar.h"

#include "engine/layouts/Layout.h"
#include "engine/time/Action.h"

#include <algorithm>
#include <cmath>
#include <numeric>

void PowerBar::bind(Binder& layout)
{
    BIND(layout, mVsCurBarLeft, mVsCurBarRight);
}

void PowerBar::show(int64_t own, int64_t enemy, float growSeconds)
{
    // std::midpoint can't overflow as a sum could. Own 300 against 100 gives average 200 and 50
    // percent, so in a frame 400 wide the left bar is 100 wide. Equal powers show neither bar.
    const int64_t weaker = std::min(own, enemy), average = std::midpoint(weaker, std::max(own, enemy));
    mVsCurBarLeft->setVisible(own > average);
    mVsCurBarRight->setVisible(own < average);

    const double below = static_cast<double>(average) - static_cast<double>(weaker);
    const double percent = average > 0 ? std::min(std::trunc(below * 100 / static_cast<double>(average)), 100.0) : 0;
    NinePatch* bar = own > average ? mVsCurBarLeft : mVsCurBarRight;
    const Size frame = bar->parent()->contentSize();
    // The left bar is anchored at its right edge, so scaling it up grows it leftward from the
    // middle.
    bar->setAnchor(own > average ? 1 : 0, 0);
    bar->setPosition(frame.width / 2, 0);
    bar->setContentSize({static_cast<float>(percent) / 100 * frame.width / 2, frame.height});
    if (own <= average)
        return;
    bar->stopAllActions();
    bar->setScale(0, 1);
    bar->run(act::scaleTo(growSeconds, 1));
}
