#include "planet/interior/PlanetActionPopup.h"

#include "bases/PopupOrder.h"
#include "bases/RestButton.h"
#include "planet/PlanetRecord.h"

void PlanetActionPopup::act(const std::string& request, const std::string& page, const std::vector<Argument>& arguments)
{
    restButton(mActionButton);
    const auto fetch = [](const Callback<>& next) { requestPlanet(openPlanet()("id").integer(), next); };
    order(request, page, arguments,
          thenClose(
              this, fetch, redraw, [this] { return isDone(); }, {this, &PlanetActionPopup::showResult}));
}
