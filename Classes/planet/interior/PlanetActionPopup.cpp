#include "planet/interior/PlanetActionPopup.h"

#include "bases/RestButton.h"
#include "core/LostAnswer.h"
#include "planet/PlanetRecord.h"

void PlanetActionPopup::act(const std::string& request, const std::string& page, const std::vector<Argument>& arguments)
{
    restButton(mActionButton);
    const auto fetch = [](const Callback<>& next) { requestPlanet(openPlanet()("id").integer(), next); };
    const Callback<> look = tellIfDone(
        this, fetch, redraw, [this] { return isDone(); }, [this] { showResult(); });
    order(request, page, arguments,
          {.ifLost = {this, [this, look] { closeThen(look); }},
           .done = {this, [this] { closeThen(this, &PlanetActionPopup::showResult); }},
           .afterShop = afterShop});
}
