#include "warroom/results/BattleResult.h"

#include "data/Terms.h"
#include "engine/scene/Director.h"

std::string BattleResult::text(const std::string& family) const
{
    const std::string key = family + (!won() ? "lose" : code < 10 ? "win10" : "win1") + std::to_string(code);
    return term(Terms::hasTerm(key) ? key : family + (won() ? "win101" : "lose101"));
}

const WarKind& runningWarKind()
{
    return warKind(runningScene() ? runningScene()->tag() : Node::kNoTag);
}
