#include "bases/Screen.h"

#include "kv/KvUICore.h"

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
