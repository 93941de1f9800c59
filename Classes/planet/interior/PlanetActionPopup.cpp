/*
 * Sends a subclass's order for the open planet and arranges what follows: closing, showResult(),
 * and after a lost answer a fresh fetch of the planet for isDone() to judge.
 */
#include "planet/interior/PlanetActionPopup.h"

#include "bases/PopupOrder.h"
#include "bases/RestButton.h"
#include "core/Requests.h"
#include "planet/PlanetRecord.h"

void PlanetActionPopup::act(const std::string& request, const std::string& page, const std::vector<Argument>& arguments,
                            const std::function<bool()>& isDone)
{
    restButton(mActionButton);
    const auto fetch = [](const Callback<>& next) { requestPlanet(openPlanet()("id").integer(), next); };
    order(request, page, arguments, thenClose(this, fetch, redraw, isDone, {this, &PlanetActionPopup::showResult}));
}
