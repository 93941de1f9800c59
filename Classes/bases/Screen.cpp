#include "bases/Screen.h"

#include "core/RetryWhenHeard.h"
#include "kv/KvUICore.h"

void Screen::onEnter()
{
    Layer::onEnter();
    fillScreen(this, [this] { fill(); });
    if (mView)
        KvUICore::cook(mView, this);
    runTimeline("appear");
}

void Screen::onExit()
{
    KvUICore::leave(mView, this);
    Layer::onExit();
}
