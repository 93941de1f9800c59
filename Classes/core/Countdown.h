#pragma once

#include "engine/objects/Callback.h"
#include "engine/time/SteadyClock.h"

/// Counts seconds down for as long as its owner holds it: also while another scene covers the owner's, and while the
/// device sleeps.
class Countdown : public Object
{
public:
    /// Tells the seconds that are left: at once, then each second, last with 0.
    void start(int seconds, const Callback<int>& tell);
    void stop();

private:
    void step(float dt);

    int mLeft = 0;
    PassedSeconds mPassed;
    Callback<int> mTell;
};
