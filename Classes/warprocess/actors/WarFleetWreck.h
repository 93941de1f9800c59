#pragma once

#include "engine/drawing/Particles.h"
#include "engine/drawing/Sprite.h"

/// The explosion of a fleet's last ship, and the smoking pieces that drift away from it.
class WarFleetWreck
{
public:
    static constexpr int MaxSmokeCount = 6;

    void explode(Node* field, Point at, float heading);
    void drift(float secondsSince);
    void clear();

private:
    struct Smoke {
        Ref<Particles> trail;
        Ref<Sprite> ember;
        Point velocity;
    };

    Point mAt;
    std::vector<Ref<Particles>> mBlasts;
    std::vector<Smoke> mSmoke;
};
