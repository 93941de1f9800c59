/*
 * Stages the explosion of a fleet and moves its smoke by elapsed time. explode() adds the blasts
 * and the pairs of smoke and ember to the field and draws a velocity for each pair; drift() works
 * out each place anew from the seconds since then, so it does not depend on how often it is
 * called. clear() has to come before another explode(), which only appends to the smoke list.
 */
#include "warprocess/actors/WarFleetWreck.h"

#include "warprocess/timeline/WarChance.h"

namespace
{
constexpr int kAboveFleets = 200000;
constexpr float kSmokeSeconds = 2;

Particles* addParticles(Node* field, const char* file, Point at, int z)
{
    auto* particles = create<Particles>(file);
    particles->settings().positionType = Particles::PositionType::Relative; // they stay where the camera goes
    particles->setPosition(at);
    particles->setRemovedWhenFinished(true);
    field->addChild(particles, z);
    return particles;
}
} // namespace

void WarFleetWreck::explode(Node* field, Point at, float heading)
{
    if (!field)
        return;
    mAt = at;
    for (int i = 0; i < MaxSmokeCount; ++i) {
        const float angle = warChance(-360, 360);
        auto* ember = create<Sprite>("img/eff_battle/battke-smoke-emit.png");
        ember->setBlend(Blend::Additive);
        field->addChild(ember, 1);
        // The smoke node stays at the field's origin, since drift() moves its source position
        // instead. The velocity is drawn once and kept: a piece with (100, 0) is 150 to the right
        // of the blast after 1.5 seconds.
        mSmoke.push_back({addParticles(field, "particle/explodesmoke.plist", {}, 0), ember,
                          Point{std::cos(angle), std::sin(angle)} * warChance(60, 120)});
    }
    mBlasts = {addParticles(field, "particle/fleet_destory.plist", at, kAboveFleets),
               addParticles(field, "particle/fleet-destroy.plist", at, 0)};
    mBlasts[0]->settings().angle.value = heading;
}

void WarFleetWreck::drift(float secondsSince)
{
    for (Smoke& smoke : mSmoke) {
        const Point place = mAt + smoke.velocity * secondsSince;
        smoke.trail->settings().sourcePosition = place;
        smoke.ember->setPosition(place);
        // The ember fades evenly: 128 after one second, 0 from two seconds on. The clamp turns the
        // 256 of the first moment into 255 and keeps later values from going below 0.
        smoke.ember->setOpacity(static_cast<int>(std::clamp(256 - 128 * secondsSince, 0.0f, 255.0f)));
        if (secondsSince >= kSmokeSeconds) // also in a fast replay, where the particles' own time is far behind
            smoke.trail->stop();
    }
}

// Resetting the whole object empties both lists, so a later drift() finds nothing to move.
void WarFleetWreck::clear()
{
    for (const Ref<Particles>& blast : mBlasts)
        blast->removeFromParent();
    for (const Smoke& smoke : mSmoke) {
        smoke.trail->removeFromParent();
        smoke.ember->removeFromParent();
    }
    *this = {};
}
