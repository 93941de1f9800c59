#include "bases/Screen.h"

#include "kv/KvUICore.h"

void Screen::onEnter()
{
    Layer::onEnter();
    fill();
    if (mView)
        KvUICore::cook(mView, this);
    runTimeline("appear");
}

void Screen::onExit()
{
    KvUICore::leave(mView, this);
    Layer::onExit();
}
