#pragma once

#include "practice/world/World.h"

/// A feature's dealings with an empire besides answering it. Each feature's file may hold one; all steps are optional.
class FeatureHooks
{
public:
    struct Steps {
        /// Once for each empire, also for one that was saved before the feature came; its start data is there.
        std::function<void(Empire&)> begin;
        /// Before each answer: `seconds` have passed since the last (often 0), and `empire.now()` is the new time.
        std::function<void(Empire&, int64_t seconds)> passTime;
        /// After each request that succeeded, whoever answered it. Keys in `reply.more` go out beside "data".
        std::function<void(Empire&, const PracticeRequest&, PracticeReply& reply)> afterAnswer;
    };

    FeatureHooks(const char* feature, Steps steps) { enterOnce(known(), feature, std::move(steps)); }
    static std::map<std::string, Steps>& known()
    {
        static std::map<std::string, Steps> hooks;
        return hooks;
    }
};
