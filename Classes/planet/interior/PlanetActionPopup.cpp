#include "planet/interior/PlanetActionPopup.h"

#include "bases/RestButton.h"
#include "core/HttpGet.h"
#include "core/News.h"

void PlanetActionPopup::act(const std::string& request, const std::string& address)
{
    restButton(mActionButton);
    const auto arrived = [this](const Reply& reply) {
        if (!reply.isAnswer())
            return;
        reply.keep();
        closeThen(this, &PlanetActionPopup::finish);
    };
    HttpGet::getInstance()->send(request, address, ReplyHandler(this, arrived), {.afterShop = afterShop});
}

void PlanetActionPopup::finish()
{
    news().setPostProcessCallback(refresh);
    showResult();
}
