#include "bases/Bars.h"

#include "engine/scene/Node.h"
#include "engine/time/Action.h"

#include <algorithm>

namespace
{
void span(Node* bar, float left, float width)
{
    bar->setAnchor(0, 0);
    bar->setPosition(left, 0);
    bar->setContentSize({std::max(width, 0.0f), bar->parent()->contentSize().height});
    bar->setVisible(width > 0);
}
} // namespace

float shareOf(double part, double whole)
{
    return whole > 0 && part > 0 ? static_cast<float>(std::min(part / whole, 1.0)) : 0;
}

void setBar(Node* bar, double part, double whole)
{
    if (bar && bar->parent())
        span(bar, 0, bar->parent()->contentSize().width * shareOf(part, whole));
}

void setGainBar(Node* heldBar, Node* gainBar, int64_t before, int64_t gain, int64_t needed)
{
    if (!heldBar || !gainBar || !heldBar->parent() || !gainBar->parent())
        return;
    setBar(heldBar, before, needed);
    const float full = heldBar->parent()->contentSize().width, start = heldBar->contentSize().width + 1;
    const double reached = static_cast<double>(gain) + std::min<int64_t>(before, 0);
    span(gainBar, start, std::min(full * shareOf(reached, needed), full - start));
    gainBar->stopAllActions();
    gainBar->setScale(0, 1);
    gainBar->run(act::scaleTo(1, 1));
}
