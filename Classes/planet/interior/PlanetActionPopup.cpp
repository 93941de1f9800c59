#include "planet/interior/PlanetActionPopup.h"

#include "bases/RestButton.h"

void PlanetActionPopup::act(const std::string& request, const std::string& page, const std::vector<Argument>& arguments)
{
    restButton(mActionButton);
    order(request, page, arguments,
          {.ifLost = {this, [this] { closeThen(refresh); }},
           .done = {this, [this] { closeThen(this, &PlanetActionPopup::finish); }},
           .afterShop = afterShop});
}

void PlanetActionPopup::finish()
{
    afterNotices(refresh);
    showResult();
}
