#pragma once

#include "core/HttpGet.h"

/// The handler of one request: its answer is kept in the state store, and then `step` is taken. A refusal ends there.
inline ReplyHandler onAnswer(Object* target, const std::function<void()>& step)
{
    const auto answered = [step](const Reply& reply) {
        if (!reply.isAnswer())
            return;
        reply.keep();
        step();
    };
    return {target, answered};
}

template <class T, class C> ReplyHandler onAnswer(T* target, void (C::*step)())
{
    return onAnswer(target, [target, step] { (target->*step)(); });
}
