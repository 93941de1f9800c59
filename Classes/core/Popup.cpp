/*
 * Gives popups, screens and list cells the same life on stage: entering fills them and cooks their
 * view, leaving clears it before the base class exits. Popups and screens also run "appear" on
 * entering. A popup closes in two steps: close() starts "disappear", and the end of that timeline
 * removes it and calls closed().
 */
#include "core/Popup.h"

#include "core/Screen.h"
#include "engine/Timelines.h"
#include "kv/KvUICore.h"

// --- Popup ---

void Popup::onEnter()
{
    VeskModalLayer::onEnter();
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
    if (isClosing())
        return;
    // Without timelines no ending would ever be reported, so it is reported at once.
    if (timelines())
        runTimeline("disappear");
    else
        timelineEnded("disappear");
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
        // The parent may hold the last reference, and closed() still needs the object after the
        // removal.
        const Ref<Popup> held = this;
        removeFromParent();
        closed();
    }
}

// --- Screen ---

void Screen::onEnter()
{
    Layer::onEnter();
    fill();
    KvUICore::cook(mView, this);
    runTimeline("appear");
}

void Screen::onExit()
{
    KvUICore::clear(mView);
    Layer::onExit();
}

// --- List cell ---

void ListCell::onEnter()
{
    Layer::onEnter();
    fill();
    if (mView)
        KvUICore::cook(mView, this);
}

void ListCell::onExit()
{
    if (mView)
        KvUICore::clear(mView);
    Layer::onExit();
}
