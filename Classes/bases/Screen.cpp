#include "bases/Screen.h"

#include "engine/time/Timelines.h"
#include "kv/KvUICore.h"

void Screen::onEnter()
{
    Layer::onEnter();
    fill();
    if (mView)
        KvUICore::cook(mView, this);
    if (timelines() && timelines()->has("appear")) // else it would only end what `fill` has begun
        runTimeline("appear");
}

void Screen::onExit()
{
    KvUICore::leave(mView, this);
    Layer::onExit();
}
