/*
 * Sizes bars by the share that a part has of a whole. setGainBar builds on setBar for both of its
 * bars, then lets the gain grow in from no width.
 */
#include "bases/Bars.h"

#include "engine/scene/Node.h"
#include "engine/time/Action.h"

#include <algorithm>

float shareOf(double part, double whole)
{
    return whole > 0 && part > 0 ? static_cast<float>(std::min(part / whole, 1.0)) : 0;
}

void setBar(Node* bar, double part, double whole, const Node* frame)
{
    if (bar && !frame)
        frame = bar->parent();
    if (!bar || !frame)
        return;
    const float share = shareOf(part, whole);
    const Size full = frame->contentSize();
    bar->setAnchor(0, 0);
    bar->setContentSize({full.width * share, full.height});
    if (frame == bar->parent())
        bar->hanging().size.x = share; // of what a wider window adds, too
    bar->setVisible(share > 0);
}

void setGainBar(Node* heldBar, Node* gainBar, int64_t before, int64_t gain, int64_t needed, GainFrom from)
{
    if (!heldBar || !gainBar || !heldBar->parent() || !gainBar->parent())
        return;
    setBar(heldBar, before, needed);
    const bool behind = from == GainFrom::HeldBar;
    const float full = heldBar->parent()->contentSize().width, start = behind ? heldBar->contentSize().width + 1 : 0;
    // Behind the held bar only a negative `before` counts: -20 and a gain of 50 reach 30. From the
    // edge all of it counts: 40 and 30 reach 70.
    const double reached = static_cast<double>(gain) + (behind ? std::min<int64_t>(before, 0) : before);
    // The part is a width here and `full` the whole. With a frame of 200, 40 held and 30 gained of
    // 100, the held bar is 80 wide, the gain starts at 81 and gets min(60, 119) = 60, so it can't
    // leave the frame.
    setBar(gainBar, std::min(full * shareOf(reached, needed), full - start), full);
    gainBar->setPosition(start, 0);
    gainBar->stopAllActions();
    gainBar->setScale(0, 1);
    gainBar->run(act::scaleTo(1, 1));
}
