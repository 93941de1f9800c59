#include "planet/interior/PlanetActionPopup.h"

#include "bases/RestButton.h"
#include "core/News.h"
#include "core/WhenAnswered.h"

void PlanetActionPopup::act(const std::string& request, const std::string& address)
{
    restButton(mActionButton);
    const auto done = [this] { closeThen(this, &PlanetActionPopup::finish); };
    const auto lost = [this] { closeThen(refresh); }; // it may have been done all the same, and once more costs more
    HttpGet::getInstance()->send(request, address, whenAnswered(this, done, lost), {.afterShop = afterShop});
}

void PlanetActionPopup::finish()
{
    news().setPostProcessCallback(refresh);
    showResult();
}
