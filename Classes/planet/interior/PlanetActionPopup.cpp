#include "planet/interior/PlanetActionPopup.h"

#include "bases/Fill.h"
#include "core/HttpGet.h"
#include "core/VeskCommon.h"

void PlanetActionPopup::act(const std::string& request, const std::string& address)
{
    constexpr float kRestSeconds = 5;
    setEnabled(mActionButton, false);
    scheduleOnce(&PlanetActionPopup::enableButton, kRestSeconds);

    const auto arrived = [this](const Reply& reply) {
        if (!reply.isAnswer())
            return;
        reply.keep();
        closeThen(this, &PlanetActionPopup::finish);
    };
    HttpGet::getInstance()->send(request, address, ReplyHandler(this, arrived), {.afterShop = afterShop});
}

void PlanetActionPopup::enableButton(float)
{
    setEnabled(mActionButton, true);
}

void PlanetActionPopup::finish()
{
    common().setPostProcessCallback(refresh);
    showResult();
}
