#pragma once

#include "engine/drawing/Particles.h"
#include "engine/drawing/Sprite.h"
#include "engine/time/Action.h"

#include <array>
#include <string>
#include <vector>

/// One piece of an effect: a moving picture or particles, where it sits, and when in its actor's life it plays.
struct VeskShotEffectViewData {
    enum class Kind { None, Sprite, Particle };

    // from the effect files
    Kind kind = Kind::None;
    std::string key;
    int frame = 0; // pictures, and seconds for each
    float per = 0;
    int loop = 0;       // -1: for ever
    int rx = 0, ry = 0; // offset from where it sits
    int batch = 0;      // effect set
    int def = 0;        // negative: always; else only for this variant of the actor
    int state = 0;      // fleets: 0 while alive, -1 once destroyed
    int idx = 0;        // fleets: which ship, from 1
    int easing = 0;
    int alpha = 255, alphato = -1;
    int isom = -1;      // -1 flat, else seen from above at an angle
    float timerate = 0; // start within the actor's life, 0 to 1
    float posrate = 0;  // between the actor's start and target; -1: where the actor is
    float rotsync = 0;  // how far it turns with the actor
    float scale = 1, scaleto = -1;

    // in the battle
    float startTime = 0, endTime = 0;
    bool started = false, cleared = false, shown = false;
    Ref<Sprite> sprite;
    std::array<Ref<Action>, 3> actions; // the sprite's; made with it, so that its start allocates nothing
    Ref<Particles> particle;

    Point offset() const { return {static_cast<float>(rx), static_cast<float>(ry)}; }
};

/// The effect of an actor. `loaded` is false when the files don't have it.
struct VeskWarEntityShotEffectData {
    bool loaded = false;
    float duration = 0;
    float delay = 0;
    std::vector<VeskShotEffectViewData> entries;
};
