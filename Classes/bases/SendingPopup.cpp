/*
 * Sends the entries one after another: scheduleSendNext starts a request, and its reply leads to
 * goOn, which schedules the next, or to halt, which doesn't. The state and mAwaitsReply tie this
 * to closing. The outcome is reported through ended once the popup has closed and no reply is
 * outstanding, whichever comes later.
 */
#include "bases/SendingPopup.h"

#include "core/LoadingBar.h"
#include "core/Refusals.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Log.h"

namespace
{
constexpr float kPause = 0.5f;
}

void SendingPopup::bind(Binder& layout)
{
    BIND(layout, mProgressBack, mProgressLabel, mProgressDesc);
    layout.button("onButtonStopClicked", this, &SendingPopup::onButtonStopClicked);
}

void SendingPopup::fill()
{
    // Entering again must not rebuild the entries, or the progress would no longer fit them.
    if (!std::exchange(mBegun, true)) {
        mBar = addLoadingBar(mProgressBack);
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
    else
        setText(mProgressDesc, "");
    mBar->setPercent(100.0f * static_cast<float>(mStarted) / static_cast<float>(total));
}

void SendingPopup::scheduleSendNext(float)
{
    // The player may have pressed stop during the pause.
    if (mState != kRunning)
        return;
    if (mStarted == std::ssize(mEntries)) {
        mState = mEntries.empty() ? kFailed : kFinished;
        return close();
    }
    mAwaitsReply = true;
    // mStarted counts the request before its reply, so the entry being sent is the one at mStarted
    // - 1.
    const int64_t id = mEntries[mStarted++].first;
    const auto done = [this, id](const Reply& reply) {
        received(id, reply);
        goOn();
    };
    const auto lost = [this](const Reply& reply) {
        if (reply.error() != kGone)
            return halt(kLost);
        ++mGone;
        goOn();
    };
    send(id, {.ifLost = {this, lost}, .done = {this, done}, .refused = {this, [this] { halt(kFailed); }}});
}

void SendingPopup::goOn()
{
    mAwaitsReply = false;
    // The popup closed while the reply was on its way, so closed() left the report to this place.
    if (hasClosed())
        return ended(mState);
    updateData();
    scheduleOnce(&SendingPopup::scheduleSendNext, kPause);
}

void SendingPopup::halt(State state)
{
    mAwaitsReply = false;
    // A refusal doesn't replace kStopped, but a lost answer does, because the outcome of that
    // request is unknown.
    if (mState == kRunning || state == kLost)
        mState = state;
    if (hasClosed())
        ended(mState);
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
