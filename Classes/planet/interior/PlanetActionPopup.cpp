#include "planet/interior/PlanetActionPopup.h"

#include "bases/PopupOrder.h"
#include "bases/RestButton.h"
#include "core/Requests.h"
#include "planet/PlanetRecord.h"

void fetchOpenPlanet(const Callback<>& next)
{
    const int id = openPlanet()("id").integer();
    const auto arrived = [id, next = next.holding()](const Reply& reply) {
        if (openPlanet()("id").integer() != id)
            return;
        reply.keep();
        next();
    };
    requestPlanet(id, {next.target(), arrived}, {.keep = false});
}

void PlanetActionPopup::act(const std::string& request, const std::string& page, const std::vector<Argument>& arguments)
{
    restButton(mActionButton);
    order(
        request, page, arguments,
        thenClose(this, fetchOpenPlanet, redraw, [this] { return isDone(); }, {this, &PlanetActionPopup::showResult}));
}
