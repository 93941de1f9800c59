/*
 * Builds the address of a request, hands it to HttpGet and sorts the reply into the caller's
 * handlers. ask() knows two ends: the matching answer goes to `next`, anything else to
 * `otherwise`. order() knows three, since it must tell a refusal from an answer that leaves open
 * what the server has done.
 */
#include "core/Server.h"

#include "core/Popups.h"
#include "core/Refusals.h"
#include "core/Session.h"
#include "core/VeskModalLayer.h"

#include <algorithm>

namespace
{
/// The empire's id comes first, unless the fields name it themselves.
std::string addressOf(const std::string& page, const std::vector<Argument>& arguments, const std::string& body)
{
    // A body counts as naming the empire without being looked into, so whoever fills one must put
    // the id there.
    const bool namesEmpire = !body.empty() || std::ranges::count(arguments, "eid", &Argument::name);
    return namesEmpire ? serverAddress(session().gameBase, page, arguments) : gameAddress(page, arguments);
}

bool send(const std::string& request, const std::string& address, std::function<void(const Reply&)> arrived,
          const SendOptions& options)
{
    HttpGet* http = HttpGet::getInstance();
    return http->send(request, address, {http, std::move(arrived)}, options);
}
} // namespace

bool ask(const std::string& request, const std::string& page, const std::vector<Argument>& arguments,
         const ReplyHandler& next, const Question& question)
{
    const auto arrived = [=, next = next.holding(), otherwise = question.otherwise.holding()](const Reply& reply) {
        if (reply.isAnswer()) {
            // Stored before `next` runs, which may read the answer from the store.
            if (question.keep)
                reply.keep();
            return next(reply);
        }
        otherwise(reply);
    };
    // A question is needed only if a tap has asked for it and its errors are shown; either option
    // changed from its default makes it false.
    return send(request, addressOf(page, arguments, question.body), arrived,
                {.body = question.body,
                 .isNeeded = question.showErrors && !question.unasked,
                 .showErrors = question.showErrors,
                 .unasked = question.unasked});
}

void order(const std::string& request, const std::string& page, const std::vector<Argument>& arguments,
           const Order& order)
{
    const auto arrived = [done = order.done.holding(), refused = order.refused.holding(),
                          ifLost = order.ifLost.holding(), keep = order.keep](const Reply& reply) {
        // A lost answer, or one to something else, tells nothing; `kGone` tells that another device was faster.
        if (!reply.isLost() && !reply.isSuccess() && reply.error() != kGone)
            return refused(reply);
        // For "A14010" only an accepted, successful "C14010" gets past this; a success under
        // another id ends in ifLost, as `kGone` does.
        if (!reply.isAnswer())
            return ifLost(reply);
        if (keep)
            reply.keep();
        done(reply);
    };
    send(request, addressOf(page, arguments, order.body), arrived,
         {.body = order.body,
          .waiting = order.waiting,
          .afterShop = order.afterShop,
          .isOrder = true,
          .popup = popups().get<VeskModalLayer>()});
}
