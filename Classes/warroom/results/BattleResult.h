#pragma once

#include "core/Store.h"
#include "warprocess/WarKind.h"

#include <string>

/// How the stored battle ended, by its result code.
struct BattleResult {
    static constexpr int kBossFinished = 1, kBossHurt = 2, kLastWin = 100;

    int code = store("C07100.result.result").integer();

    bool won() const { return code <= kLastWin; }
    /// The text of a family for this code: "result_" has "result_win103" for 3 and "result_lose102" for 102. A code
    /// without a text of its own takes that of the plain win or loss.
    std::string text(const std::string& family) const;
};

/// The kind of the battle whose scene is running.
const WarKind& runningWarKind();

/// Leads from a battle, or its war room, back to where it began.
void leaveBattle(const WarKind& kind);
