#pragma once

#include "core/HttpGet.h"
#include "core/Refusals.h"

/// A handler for one request: keeps its answer in the state store, then goes on. A refusal ends with its dialog.
/// `ifLost`: no answer has come, though the server may have done what was ordered. A screen that went on showing what
/// was before would have the player order, and pay, once more; so it fetches what it shows.
inline ReplyHandler whenAnswered(Object* target, std::function<void()> next, std::function<void()> ifLost = {})
{
    const auto arrived = [next = std::move(next), ifLost = std::move(ifLost)](const Reply& reply) {
        if (ifLost && (reply.isLost() || reply.error() == kGone))
            return ifLost();
        if (!reply.isAnswer())
            return;
        reply.keep();
        next();
    };
    return {target, arrived};
}

template <class T, class C> ReplyHandler whenAnswered(T* target, void (C::*next)())
{
    return whenAnswered(target, [target, next] { (target->*next)(); });
}
