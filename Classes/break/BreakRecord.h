#pragma once

#include "bases/Reward.h"
#include "engine/services/Log.h"
#include "warprocess/BattleRecord.h"

/// Refills of the attempts: how many were bought today, and how many can be.
inline constexpr const char *kRefillsBought = "C07801.step2", *kRefillsADay = "C07801.step3";

/// The yield of a stage, by the answer to the battle ("C07803") or the sweep ("C07806").
struct StageResult {
    explicit StageResult(const JsonView& reply) : stars(reply("step4").integer())
    {
        constexpr int kFirstItem = 5, kLastItem = 12;
        if (const int64_t gold = reply("step").number(); gold > 0)
            spoils.push_back({Reward::Gold, gold});
        if (const int64_t mineral = reply("step2").number(); mineral > 0)
            spoils.push_back({Reward::Mineral, mineral});
        for (int figure = kFirstItem; figure <= kLastItem; ++figure)
            if (const int item = reply(format("step%d", figure)).integer(); item > 0)
                spoils.push_back({Reward::Item, 1, item});
    }
    int stars; ///< a sweep doesn't tell them
    std::vector<Reward> spoils;
};
