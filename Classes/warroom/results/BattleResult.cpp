#include "warroom/results/BattleResult.h"

#include "data/Terms.h"
#include "engine/scene/Director.h"
#include "warprocess/WarReplay.h"

std::string BattleResult::text(const std::string& family) const
{
    const std::string key = family + (!won() ? "lose" : code < 10 ? "win10" : "win1") + std::to_string(code);
    return term(Terms::hasTerm(key) ? key : family + (won() ? "win101" : "lose101"));
}

int runningWarType()
{
    return runningScene() ? runningScene()->tag() : Node::kNoTag;
}
