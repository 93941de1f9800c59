#include "bases/ShopReturn.h"

#include "core/VeskCommon.h"
#include "engine/time/Scheduler.h"

void expectShopReturn(const ControlHandler& handler)
{
    common().setShopPushObjectCandidate(handler.target());
    common().setShopReturnCallback(handler);
}

void resumeAfterShop(Node* node)
{
    if (common().shopPushObject.get() != node)
        return;
    // A frame later the whole scene has entered, and popups can open.
    const auto resume = [node](float) {
        if (node->isRunning())
            common().doShopReturnCallback(node);
    };
    mainScheduler().once(Callback<float>(node, resume), 0);
}
