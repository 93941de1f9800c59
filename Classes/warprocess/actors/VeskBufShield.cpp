/*
 * Runs the bubble's life as a chain of timelines: "appear" leads into a loop, a hit into "damaged"
 * or "disappear", and the end of each timeline picks the next step. The count of remaining hits
 * decides between them.
 */
#include "warprocess/actors/VeskBufShield.h"

void VeskBufShield::initShieldHoldDamage(int hits)
{
    mHoldCount = mRemaining = hits;
    mHoldsDamage = hits > 0;
}

void VeskBufShield::appear()
{
    setVisible(true);
    runTimeline("appear");
}

void VeskBufShield::disappear()
{
    if (std::exchange(mHoldsDamage, false))
        runTimeline("disappear");
}

void VeskBufShield::addDamage(int hits, int key)
{
    // A further shot of the same message ends here. The key starts as -1, so real messages need
    // other keys.
    if (std::exchange(mLastHitKey, key) == key)
        return;
    mRemaining -= hits;
    // With 2 hits to hold, a message of 1 leaves 1 and plays "damaged", after which "loop"
    // follows; the next leaves 0 and the bubble goes. With 1 to hold, the first hit ends it.
    if (mRemaining == 1)
        runTimeline("damaged");
    else if (mRemaining < 1)
        disappear();
}

void VeskBufShield::onEnter()
{
    Layer::onEnter();
    setVisible(mHoldsDamage); // only when the replay comes back from under another scene
}

void VeskBufShield::timelineEnded(const std::string& name)
{
    if (name == "appear") {
        mHoldsDamage = true;
        runTimeline(mHoldCount < 2 ? "loop" : "loop_2");
    } else if (name == "damaged" && mRemaining >= 1) {
        runTimeline(mRemaining > 1 ? "loop_2" : "loop");
    } else if (name == "damaged" || name == "disappear") {
        setVisible(false);
    }
}
