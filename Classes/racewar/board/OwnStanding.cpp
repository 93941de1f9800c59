/*
 * Shows the player's points, rank and grade, and lets points and rank run from the figures last
 * shown to the present ones. show picks both ends and starts a repeating job; doPointEffect moves
 * the time on and refreshPoint writes the figures between.
 */
#include "racewar/board/OwnStanding.h"

#include "bases/Fill.h"
#include "core/Format.h"
#include "core/StoreWriting.h"
#include "engine/layouts/Layout.h"
#include "engine/time/Scheduler.h"
#include "kv/KvTween.h"
#include "racewar/WarStatus.h"

namespace
{
constexpr float kCountSeconds = 1.5f, kStep = 0.05f;
constexpr int kUnranked = 1001, kLightTag = 1;
constexpr const char* kShown = "C07010_old"; // what the last board has told

void blinkBehind(const Label* caption, bool changed)
{
    Node* light = caption->parent()->childByTag(kLightTag);
    setShown(light, changed);
    if (light && changed)
        KvTween::ShowChildrenHL(light, 0, 0.3f, 0.5f);
}

int64_t between(int64_t from, int64_t to, double progress)
{
    // Works downwards too: from rank 1001 to 401, halfway gives 701.
    return from + static_cast<int64_t>(static_cast<double>(to - from) * progress);
}
} // namespace

void OwnStanding::bind(Binder& layout)
{
    BIND(layout, mWarMyPoint, mWarMyRanking, mWarMyPointContent, mWarMyRankingContent, mWarGradeContent);
}

OwnStanding::Figures OwnStanding::figuresOf(const JsonView& standing)
{
    const int points = standing("contribute").integer();
    // Without points the rank in the reply is passed over; 1001 is just past what rankText tells,
    // so it reads as the limit with a plus.
    return {points, points == 0 ? kUnranked : standing("rank").integer()};
}

void OwnStanding::show()
{
    setText(mWarGradeContent, racewar::gradeName());
    const JsonView standing = store("C07010.rwm"), shown = store(kShown);
    mTo = figuresOf(standing);
    // With nothing shown before, both ends are equal and no light blinks. The old figures must be
    // read before putStore replaces them.
    mFrom = shown.exists() ? figuresOf(shown) : mTo;
    putStore(kShown, standing.json());

    blinkBehind(mWarMyPoint, mFrom.points != mTo.points);
    blinkBehind(mWarMyRanking, mFrom.rank != mTo.rank);
    mElapsedTime = 0;
    refreshPoint(0);
    mainScheduler().schedule(Callback<float>(this, &OwnStanding::doPointEffect), kStep);
}

void OwnStanding::doPointEffect(float dt)
{
    // Capping the time makes the last progress exactly 1, so the count ends on the true figures.
    mElapsedTime = std::min(mElapsedTime + dt, kCountSeconds);
    if (mElapsedTime >= kCountSeconds)
        mainScheduler().cancel(Callback<float>(this, &OwnStanding::doPointEffect));
    refreshPoint(mElapsedTime / kCountSeconds);
}

void OwnStanding::refreshPoint(double progress)
{
    setText(mWarMyPointContent, number_format(between(mFrom.points, mTo.points, progress)));
    setText(mWarMyRankingContent, racewar::rankText(between(mFrom.rank, mTo.rank, progress)));
}
