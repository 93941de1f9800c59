/*
 * Works out figures for fame, a booster and a label's scale; a FameProgress reads its record once,
 * and ratio and text use the stored numbers.
 */
#include "hub/EmpireFigures.h"

#include "core/Format.h"
#include "data/Terms.h"
#include "engine/scene/Node.h"

// Counts from the level's start: fame 150 between 100 and 300 gives 50 of 200, a ratio of 0.25.
FameProgress::FameProgress(const JsonView& level)
    : earned(int64_t{level("fame").integer()} - level("prev_fame").integer()),
      needed(int64_t{level("next_fame").integer()} - level("prev_fame").integer()),
      atTop(level("next_fame").integer() <= 0)
{
}

float FameProgress::ratio() const
{
    if (atTop)
        return 1;
    return needed == 0 ? 0 : static_cast<float>(earned) / static_cast<float>(needed);
}

std::string FameProgress::text(const char* between) const
{
    return atTop ? term("max") : number_format(earned) + between + number_format(needed);
}

int boosterPercent(int64_t secondsLeft)
{
    constexpr int64_t kWeek = 7 * 24 * 3600;
    // One day left gives 86400 / 6048, so 14.
    return static_cast<int>(std::clamp<int64_t>(secondsLeft, 0, kWeek) / (kWeek / 100));
}

void shrinkToFit(Node* label)
{
    constexpr float kMargin = 7;
    const float room = label->parent()->contentSize().width - label->position().x - kMargin;
    // Just the part right of the anchor counts: half the width at 0.5.
    const float needed = label->contentSize().width * (1 - label->anchor().x);
    label->setScale(std::min(1.0f, room / std::max(1.0f, needed)));
}
