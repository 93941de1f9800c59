/*
 * Adds entries to the script and works out the times of shots, numbers and free effects. Callers
 * get a reference into a deque and may go on adjusting the entry, since it stays valid while more
 * are added at the end.
 */
#include "warprocess/timeline/WarScript.h"

namespace
{
constexpr float kNumberLife = 1.0f; // a number stays for a second after the hit
constexpr float kUnseenFlight = 0.1f;

/// States and free effects sit on the target, or on the attacker when the message names none.
WarFleetKey bearerOf(const VeskWarEntityShotData& data)
{
    return data.defender.position == 0 ? data.attacker : data.defender;
}
} // namespace

WarShot& WarScript::addShot(VeskWarEntityShotData data, int ship, float birth, bool carriesDamage)
{
    const WarShotTimes times = mField->getShotTimes(data.weaponId);
    data.carriesDamage = carriesDamage;
    const float hit = birth + times.duration;
    return shots.emplace_back(WarShot{WarShot::Kind::Weapon, data, ship, birth, hit, hit + kNumberLife, times.delay});
}

WarShot& WarScript::addVolley(const VeskWarEntityShotData& data, int count, float birth)
{
    // With count 3, ships 0 and 1 fire without a result and ship 2 carries it, each one weapon
    // delay after the ship before. Count 0 still gives one shot, from ship 0.
    for (int ship = 0; ship < count - 1; ++ship)
        birth += addShot(data, ship, birth, false).delay;
    return addShot(data, std::max(0, count - 1), birth, true);
}

WarShot& WarScript::addNumber(WarShot::Kind kind, VeskWarEntityShotData data, float birth)
{
    data.carriesDamage = false;
    // Born at 10, the number lands at 10.1 and goes at 11.1.
    const float hit = birth + kUnseenFlight;
    return shots.emplace_back(WarShot{kind, data, 0, birth, hit, hit + kNumberLife, 0});
}

WarState& WarScript::addState(const VeskWarEntityShotData& data, float start)
{
    return states.emplace_back(
        WarState{.code = data.skill, .target = bearerOf(data), .start = start, .firstRound = data.turnIndex});
}

WarFlowEffect& WarScript::addFlowEffect(const VeskWarEntityShotData& data, float start)
{
    return flowEffects.emplace_back(
        WarFlowEffect{data.skill, bearerOf(data), start, start + mField->getFlowEffectTime(data.skill)});
}
