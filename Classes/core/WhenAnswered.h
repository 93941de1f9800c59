#pragma once

#include "core/HttpGet.h"

/// A handler for one request: keeps its answer in the state store, then goes on. A refusal ends with its dialog.
inline ReplyHandler whenAnswered(Object* target, std::function<void()> next)
{
    const auto arrived = [next = std::move(next)](const Reply& reply) {
        if (!reply.isAnswer())
            return;
        reply.keep();
        next();
    };
    return {target, arrived};
}
