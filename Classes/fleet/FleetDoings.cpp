/*
 * Asks for the fleet list, fills the capacity bar and opens pages, for the fleet screens to share.
 */
#include "fleet/FleetDoings.h"

#include "bases/Bars.h"
#include "engine/time/Action.h"
#include "fleet/Fleet.h"
#include "tabView/TabView.h"

bool requestFleetList(const ReplyHandler& next, Question question)
{
    const auto arrived = [next](const Reply& reply) {
        if (keepFleets(reply))
            next(reply);
    };
    // keepFleets() decides what is stored, so the request must not keep the reply by itself.
    question.keep = false;
    return ask("A05100", "//_content/fleet_list.php", {}, {next.target(), arrived}, question);
}

void drawFleetCapacity(Node* bar, float percent)
{
    setBar(bar, percent, 100);
    // A scaling still running from an earlier call would compete with the new one.
    bar->stopAllActions();
    bar->setScale(0, 1);
    bar->run(act::scaleTo(0.5f, 1));
}

void pushFleetPage(const std::string& title, Node* page)
{
    if (TabView* tabs = TabView::active())
        tabs->setNewChild(title, page);
}
