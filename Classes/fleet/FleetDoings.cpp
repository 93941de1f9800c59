#include "fleet/FleetDoings.h"

#include "bases/Bars.h"
#include "engine/time/Action.h"
#include "fleet/Fleet.h"
#include "tabView/TabView.h"

void requestFleetList(const ReplyHandler& handler)
{
    HttpGet::getInstance()->send("A05100", gameAddress("//_content/fleet_list.php"), handler);
}

bool keepFleetList(const Reply& reply)
{
    if (!reply.is(kFleetList) || !reply("fleet_list").isObject())
        return false;
    reply.keep();
    return true;
}

void drawFleetCapacity(Node* bar, float percent)
{
    setBar(bar, percent, 100);
    bar->stopAllActions();
    bar->setScale(0, 1);
    bar->run(act::scaleTo(0.5f, 1));
}

void pushFleetPage(const std::string& title, Node* page)
{
    if (TabView* tabs = TabView::active())
        tabs->setNewChild(title, page);
}
