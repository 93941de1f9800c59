/*
 * Toggles a hero between duty and reserve, choosing the option sent from the status in the stored
 * list.
 */
#include "hero/HeroRequests.h"

#include "hero/HeroRecord.h"

void requestHeroSwitch(int index, const Order& steps)
{
    constexpr int kToDuty = 1, kToReserve = 2;
    const JsonView hero = heroAt(index);
    const int option = heroStatus(hero) == HeroStatus::Reserve ? kToDuty : kToReserve;
    order("A16019", "/_content/hero_switch.php", {{"hid", hero("id").id()}, {"opt", option}}, steps);
}
