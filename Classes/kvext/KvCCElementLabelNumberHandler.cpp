/*
 * Counts the number in a label towards a goal. The scheduler calls update each frame, which covers
 * a share of the remaining way, until less than 1 is left and the goal itself is shown.
 */
#include "kvext/KvCCElementLabelNumberHandler.h"

#include "engine/services/Log.h"

KvCCElementLabelNumberHandler::KvCCElementLabelNumberHandler()
{
    traceLine("KvCCElementLabelNumberHandler create");
}

KvCCElementLabelNumberHandler::~KvCCElementLabelNumberHandler()
{
    traceLine("KvCCElementLabelNumberHandler delete");
}

void KvCCElementLabelNumberHandler::animateCountNumber(float goal)
{
    // Ends a count under way first, so that update isn't scheduled twice.
    stopAllAnimate();
    if (!mLabel)
        return;
    // Text that doesn't begin with a number counts from 0.
    mCurrent = std::strtoll(mLabel->text().c_str(), nullptr, 10);
    mGoal = goal;
    mainScheduler().everyFrame({this, &KvCCElementLabelNumberHandler::update});
}

void KvCCElementLabelNumberHandler::animateCountNumber(float goal, float rate)
{
    mRate = rate;
    animateCountNumber(goal);
}

void KvCCElementLabelNumberHandler::stopAllAnimate()
{
    mainScheduler().cancelAll(this);
}

// From 0 to 20 at a rate of 0.3 the first frames show 6 and then 11, which is 10.2 rounded up.
void KvCCElementLabelNumberHandler::update(float)
{
    // Rounded to single precision, so that 0.3 of 20 is 6 and not a hair more or less.
    mCurrent += mRate * static_cast<float>(mGoal - mCurrent);
    const bool arrived = std::abs(mGoal - mCurrent) < 1;
    show(arrived ? mGoal : std::ceil(mCurrent));
    if (arrived)
        stopAllAnimate();
}

void KvCCElementLabelNumberHandler::show(double number)
{
    if (mLabel)
        mLabel->setText(std::to_string(std::llround(std::trunc(number))));
}
