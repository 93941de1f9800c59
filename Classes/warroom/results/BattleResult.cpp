#include "warroom/results/BattleResult.h"

#include "data/DataShip.h"
#include "data/Terms.h"
#include "engine/scene/Director.h"
#include "warprocess/WarReplay.h"

#include <algorithm>

std::string BattleResult::text(const std::string& family) const
{
    const std::string key = family + (!won() ? "lose" : code < 10 ? "win10" : "win1") + std::to_string(code);
    return term(Terms::hasTerm(key) ? key : family + (won() ? "win101" : "lose101"));
}

Losses Losses::of(const JsonView& fleets, bool byHull)
{
    Losses losses;
    for (const JsonView fleet : fleets) {
        const int64_t weight = byHull ? DataShip::getDataById(fleet("type").integer(), "Eng").number() : 1;
        losses.total += weight * fleet("number").integer();
        losses.lost += weight * fleet("number_1").integer() + weight * fleet("number_2").integer();
    }
    return losses;
}

int Losses::percent() const
{
    return total > 0 ? static_cast<int>(std::clamp<int64_t>(lost, 0, total) * 100 / total) : 0;
}

int runningWarType()
{
    return runningScene() ? runningScene()->tag() : Node::kNoTag;
}

std::string formationRecordOf(int warType)
{
    return warType == kWarOfRaces ? "C07000" : warType == kWarDrill ? "C16038" : "C05021";
}
