#include "bases/Popup.h"

#include "engine/time/Timelines.h"
#include "kv/KvUICore.h"

void Popup::onEnter()
{
    VeskModalLayer::onEnter();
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
        KvUICore::clear(mView);
    VeskModalLayer::onExit();
}

void Popup::close()
{
    if (!isClosing())
        runTimeline("disappear");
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
        const Ref<Popup> held = this;
        removeFromParent();
        closed();
    }
}
