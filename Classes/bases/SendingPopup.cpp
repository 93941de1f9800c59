#include "bases/SendingPopup.h"

#include "core/Refusals.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Log.h"

namespace
{
constexpr float kPause = 0.5f;
}

void SendingPopup::bind(Binder& layout)
{
    layout.member("mProgressBar", mBar);
    BIND(layout, mProgressLabel, mProgressDesc);
    layout.button("onButtonStopClicked", this, &SendingPopup::onButtonStopClicked);
}

void SendingPopup::fill()
{
    if (!std::exchange(mBegun, true)) {
        const Entries entries = makeEntries();
        mEntries.assign(entries.begin(), entries.end());
    }
    updateData();
}

void SendingPopup::appeared()
{
    if (!std::exchange(mAppeared, true))
        scheduleOnce(&SendingPopup::scheduleSendNext, kPause);
}

void SendingPopup::updateData()
{
    if (mEntries.empty())
        return;
    const int total = static_cast<int>(mEntries.size());
    setText(mProgressLabel, format("%d/%d", mStarted, total));
    if (mStarted > 0)
        setFittedText(mProgressDesc, describe(mEntries[mStarted - 1].first, mEntries[mStarted - 1].second));
    if (mBar)
        mBar->setPercent(100.0f * static_cast<float>(mStarted) / static_cast<float>(total));
}

void SendingPopup::scheduleSendNext(float)
{
    if (mState != kRunning)
        return;
    if (mStarted == std::ssize(mEntries)) {
        mState = mEntries.empty() ? kFailed : kFinished;
        return close();
    }
    mAwaitsReply = true;
    send(mEntries[mStarted++].first, {this, &SendingPopup::onRecvPacket});
}

void SendingPopup::onRecvPacket(const Reply& reply)
{
    mAwaitsReply = false;
    if (reply.error() == kGone) {
        goOn();
    } else if (!reply.isAccepted() || !reply.isSuccess()) {
        if (mState == kRunning)
            mState = kFailed;
    } else if (received(mEntries[mStarted - 1].first, reply)) {
        goOn();
    }
    if (hasClosed())
        ended(mState);
}

void SendingPopup::goOn()
{
    if (hasClosed())
        return;
    updateData();
    scheduleOnce(&SendingPopup::scheduleSendNext, kPause);
}

void SendingPopup::onButtonStopClicked()
{
    if (mState == kRunning)
        mState = kStopped;
    close();
}

void SendingPopup::backKeyPressed()
{
    press(this, "onButtonStopClicked");
}

void SendingPopup::closed()
{
    if (!mAwaitsReply)
        ended(mState);
}
