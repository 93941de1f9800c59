#pragma once

#include "engine/drawing/Texture.h"
#include "engine/scene/Node.h"

#include <string>
#include <vector>

/// Many short-lived pictures from a property-list file. Neither ages nor emits before it is on the stage.
class Particles : public Node
{
public:
    enum class Mode { Gravity, Radius };
    /// Free: particles stay where they are in the window; Relative: in the parent; Grouped: they move with the node.
    enum class PositionType { Free, Relative, Grouped };
    struct Range {
        float value = 0, variance = 0;
    };
    struct Rgba {
        float r = 1, g = 1, b = 1, a = 1;
    };
    /// All that a file says; every value may be changed afterwards.
    struct Settings {
        Mode mode = Mode::Gravity;
        PositionType positionType = PositionType::Free;
        int maximum = 100;
        float emissionRate = 0; // 0: maximum / life
        float duration = -1;    // -1: endless
        Range life{1, 0}, angle, startSize{32, 0}, endSize{-1, 0}, startSpin, endSpin;
        Point sourcePosition, positionVariance, gravity;
        Range speed, radialAcceleration, tangentialAcceleration;
        Range startRadius, endRadius, rotatePerSecond;
        Rgba startColor, startColorVariance{0, 0, 0, 0}, endColor, endColorVariance{0, 0, 0, 0};
        Blend blend = Blend::Normal;
    };

    Particles();
    explicit Particles(const std::string& file);
    bool load(const std::string& file);
    Settings& settings() { return mSettings; }
    Texture* texture() const { return mTexture; }
    void setTexture(Texture* texture) { mTexture = texture; }
    void setRemovedWhenFinished(bool removed) { mRemoveWhenFinished = removed; }
    bool isActive() const { return mActive; }
    int count() const { return static_cast<int>(mParticles.size()); }
    /// Emits no more; what flies ends by itself.
    void stop();
    void reset();
    /// Makes room for all its particles now, instead of in its first frame.
    void reserve();

    void onEnter() override;
    void update(float dt) override;
    void draw(Renderer& renderer, const Transform& world, const Shade& shade) override;

private:
    struct Particle {
        Point position, velocity; // from its source
        Point source, origin;     // in the node at its birth, and where the node stood then
        Rgba color, colorChange;
        float size, sizeChange, spin, spinChange, life;
        float angle, turn, radius, radiusChange, radial, tangential;
    };
    void emit();
    void move(Particle& particle, float dt) const;
    /// Leads from the node to where its particles stay behind.
    Transform homeTransform() const;

    Settings mSettings;
    Ref<Texture> mTexture;
    std::vector<Particle> mParticles;
    float mElapsed = 0, mDue = 0;
    bool mActive = true, mRemoveWhenFinished = false;
};
