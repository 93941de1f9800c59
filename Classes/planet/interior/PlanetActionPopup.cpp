#include "planet/interior/PlanetActionPopup.h"

#include "bases/RestButton.h"
#include "core/HttpGet.h"
#include "core/News.h"

void PlanetActionPopup::act(const std::string& request, const std::string& address)
{
    restButton(mActionButton);
    const auto arrived = [this](const Reply& reply) {
        if (reply.error().empty())
            return closeThen(refresh); // lost: it may have been done all the same, and once more costs more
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
