/*
 * Drives a popup by the ends of its timelines: close() merely starts "disappear", and
 * timelineEnded then removes the popup and runs what closeThen stored in mNext. The back key calls
 * timelineEnded directly and so skips the animation.
 */
#include "bases/Popup.h"

#include "core/News.h"
#include "core/Popups.h"
#include "engine/scene/Director.h"
#include "engine/time/Timelines.h"
#include "kv/KvUICore.h"

void Popup::onEnter()
{
    VeskModalLayer::onEnter();
    mClosed = false;
    if (isClosing()) // another scene covered it on its way out; the answer it was given still holds
        return;
    fill();
    if (mView)
        KvUICore::cook(mView, this);
    runTimeline("appear");
}

void Popup::onExit()
{
    if (mView)
        KvUICore::leave(mView, this);
    VeskModalLayer::onExit();
}

void Popup::close()
{
    if (!isClosing())
        runTimeline("disappear");
}

void Popup::closeThen(const Callback<>& next)
{
    if (isClosing())
        return;
    if (mClosed) // by the dialog that tells of a lost answer
        return next();
    mNext = next;
    close();
}

void Popup::afterNotices(const Callback<>& step)
{
    news().afterNotices(step);
}

bool Popup::isClosing() const
{
    return timelines() && timelines()->running() == "disappear";
}

void Popup::timelineEnded(const std::string& name)
{
    if (name == "appear") {
        appeared();
    } else if (name == "disappear" && parent()) {
        // Keeps the popup alive through the calls below, since leaving the parent may drop the
        // last other reference. mNext is emptied before anything runs, so the step can't be taken
        // twice.
        const Ref<Popup> held = this;
        const Callback<> next = std::exchange(mNext, {});
        mClosed = true;
        removeFromParent();
        closed();
        next();
    }
}
